import { expect, it } from "vitest";
import { greetingAt } from "./greeting";

it.each([
  ["00:30", "Dobré ráno"],
  ["10:59", "Dobré ráno"],
  ["11:00", "Dobré odpoledne"],
  ["17:59", "Dobré odpoledne"],
  ["18:00", "Dobrý večer"],
])("greets at %s", (time, greeting) => {
  expect(greetingAt(new Date(`2026-05-04T${time}`))).toBe(greeting);
});
