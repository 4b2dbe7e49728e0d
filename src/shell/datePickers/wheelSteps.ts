const firstStepPx = 4;
const stepPx = 50;
const pauseMs = 200;

/**
 * Turns wheel events into steps of -1, 0 or 1. A notch of a mouse wheel is one step, whether it
 * reports 120 px or, turned slowly on a Mac, 4. A trackpad sends many small deltas, which add up.
 */
export function createWheelSteps(): (event: Pick<WheelEvent, "deltaY" | "timeStamp">) => number {
  let rolledPx = 0;
  let neededPx = firstStepPx;
  let lastEventAt = Number.NEGATIVE_INFINITY;
  return ({ deltaY, timeStamp }) => {
    if (timeStamp - lastEventAt > pauseMs) {
      rolledPx = 0;
      neededPx = firstStepPx;
    }
    lastEventAt = timeStamp;
    rolledPx += deltaY;
    if (Math.abs(rolledPx) < neededPx) return 0;
    const step = Math.sign(rolledPx);
    rolledPx = 0;
    neededPx = stepPx;
    return step;
  };
}
