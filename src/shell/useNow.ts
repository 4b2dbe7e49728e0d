import { useEffect, useState } from "react";
import { onAppResume } from "../native/appResume";

/** The current time in ms, refreshed every period and on app resume. */
export function useNow(periodMs: number): number {
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    const read = () => setNow(Date.now());
    const timer = setInterval(read, periodMs);
    const stopResume = onAppResume(read);
    return () => {
      clearInterval(timer);
      stopResume();
    };
  }, [periodMs]);
  return now;
}
