import { expect, it } from "vitest";
import { rowTravel } from "./rowTravel";

const list = { top: 100, bottom: 800 };
const row = (top: number) => ({ left: 0, top, bottom: top + 60 });

it.each([
  ["a short way", 200, 260, { duration: 200, end: 0, easing: "cubic-bezier(0.22, 1, 0.36, 1)" }],
  ["out at the bottom", 100, 1500, { duration: 500, end: -700, easing: "linear" }],
  ["out at the top", 540, -460, { duration: 357, end: 500, easing: "linear" }],
])("moves a row %s", (_way, from, to, { duration, end, easing }) => {
  const { keyframes, options } = rowTravel(row(from), row(to), list) ?? {};
  expect(Math.round(Number(options?.duration))).toBe(duration);
  expect(options?.easing).toBe(easing);
  expect(keyframes?.map(({ transform }) => transform)).toEqual([
    `translate(0px, ${from - to}px)`,
    `translate(0px, ${end}px)`,
  ]);
});

it.each([
  ["stays", 200, 200],
  ["is out of sight all the way", 900, 1200],
])("doesn't animate a row that %s", (_case, from, to) => {
  expect(rowTravel(row(from), row(to), list)).toBeUndefined();
});
