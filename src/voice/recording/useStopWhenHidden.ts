import { useEffect, useEffectEvent } from "react";

/** Ends a recording when the user leaves the app or tab: the microphone is never on unseen. */
export function useStopWhenHidden(recording: boolean, stop: () => void): void {
  const onHidden = useEffectEvent(stop);
  useEffect(() => {
    if (!recording) return;
    const check = () => document.hidden && onHidden();
    // The microphone may have been granted only after the user had left.
    check();
    document.addEventListener("visibilitychange", check);
    return () => document.removeEventListener("visibilitychange", check);
  }, [recording]);
}
