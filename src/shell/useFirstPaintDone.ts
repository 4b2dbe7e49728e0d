import { startTransition, useEffect, useState } from "react";
import { afterPaint } from "../utils/afterPaint";

let isDone = false;

/** False only while the start's first page renders. Pages opened later render whole at once. */
export function useFirstPaintDone(): boolean {
  const [done, setDone] = useState(isDone);
  useEffect(
    () =>
      afterPaint(() => {
        isDone = true;
        startTransition(() => setDone(true));
      }),
    [],
  );
  return done;
}
