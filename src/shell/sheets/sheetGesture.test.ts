import { expect, it } from "vitest";
import { beginGesture, endGesture, glide, moveGesture } from "./sheetGesture";

interface Pull {
  /** Pointer positions relative to the press, [y] or [y, x], 20 ms apart. */
  to: (readonly [y: number, x?: number])[];
  /** The pause before the release. */
  rest?: number;
  /** The content's scroll offset and its maximum; absent when it doesn't scroll. */
  scroll?: [top: number, bottom: number];
  expandable?: boolean;
}

function pull({ to, rest = 0, scroll, expandable = false }: Pull) {
  const range = scroll ? { top: scroll[0], bottom: scroll[1] } : null;
  const press = { x: 0, y: 0, at: 0 };
  const path = to.map(([y, x = 0], index) => ({ x, y, at: (index + 1) * 20 }));
  const move = moveGesture(beginGesture(press), path, range, expandable);
  const last = path.at(-1) ?? press;
  const end = endGesture(move.gesture, { ...last, at: last.at + rest });
  return [end, move.offset ?? 0, move.scrollTop];
}

it.each<[string, Pull, ReturnType<typeof pull>]>([
  [
    "springs back under the close distance",
    { to: [[20], [47]], rest: 200 },
    ["rest", 47, undefined],
  ],
  ["closes at the close distance", { to: [[20], [48]], rest: 200 }, ["close", 48, undefined]],
  ["closes after a short flick", { to: [[9], [30]] }, ["close", 30, undefined]],
  ["forgets a flick that came to rest", { to: [[9], [30]], rest: 100 }, ["rest", 30, undefined]],
  ["leaves a tap alone", { to: [[7, 7]] }, ["rest", 0, undefined]],
  [
    "leaves a sideways swipe alone",
    {
      to: [
        [5, 9],
        [90, 9],
      ],
    },
    ["rest", 0, undefined],
  ],
  [
    "scrolls content that is scrolled away from its top",
    { to: [[10], [40]], rest: 200, scroll: [90, 500] },
    ["rest", 0, 60],
  ],
  ["lets fast content glide on", { to: [[-10], [-40]], scroll: [0, 500] }, ["momentum", 0, 30]],
  [
    "pulls the sheet when the content reaches its top",
    { to: [[10], [40], [95]], rest: 200, scroll: [20, 500] },
    ["close", 55, 0],
  ],
  ["never grows by itself", { to: [[-10], [-90]] }, ["rest", 0, undefined]],
  [
    "stays low after a short pull up",
    { to: [[-10], [-45]], expandable: true },
    ["rest", -35, undefined],
  ],
  [
    "expands at the expand distance",
    { to: [[-10], [-46]], expandable: true },
    ["expand", -36, undefined],
  ],
  [
    "expands from the end of the content",
    { to: [[-10], [-40], [-76]], expandable: true, scroll: [480, 500] },
    ["expand", -36, 500],
  ],
  [
    "turns back from growing to being pulled down",
    { to: [[-10], [-30], [-1], [47]], rest: 200, expandable: true },
    ["close", 48, undefined],
  ],
])("%s", (_, gesture, result) => expect(pull(gesture)).toEqual(result));

it("decays momentum until it stops or the content ends", () => {
  const range = { top: 0, bottom: 1000 };
  let speed = 1;
  while (speed !== 0) {
    const next = glide(speed, 16, range);
    speed = next.speed;
    range.top = next.scrollTop;
  }
  expect(range.top).toBeGreaterThan(300);
  expect(range.top).toBeLessThan(350);
  expect(glide(1, 16, { top: 990, bottom: 1000 })).toEqual({ speed: 0, scrollTop: 1000 });
});
