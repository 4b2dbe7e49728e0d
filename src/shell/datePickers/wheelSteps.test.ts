import { expect, it } from "vitest";
import { createWheelSteps } from "./wheelSteps";

it.each([
  { device: "a mouse", deltas: [120, 120, -120], everyMs: 300, steps: 1 },
  { device: "a mouse turned fast", deltas: [100, 100, 100], everyMs: 30, steps: 3 },
  { device: "a Mac's mouse turned slowly", deltas: [4, 4, 4], everyMs: 300, steps: 3 },
  { device: "a swipe on a trackpad", deltas: Array(30).fill(5), everyMs: 16, steps: 3 },
  { device: "fingers resting on a trackpad", deltas: [1, -1, 1, 1], everyMs: 16, steps: 0 },
])("$device makes $steps steps", ({ deltas, everyMs, steps }) => {
  const stepOf = createWheelSteps();
  const sum = deltas.reduce(
    (total, deltaY, index) => total + stepOf({ deltaY, timeStamp: index * everyMs }),
    0,
  );
  expect(sum).toBe(steps);
});
