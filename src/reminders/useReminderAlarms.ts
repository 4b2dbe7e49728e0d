import { useEffect } from "react";
import { isNativeApp } from "../native/platform";

/** In the phone's app: reminders as local notifications, which also ring while the app is closed. */
export function useReminderAlarms(): void {
  useEffect(() => {
    if (!isNativeApp()) return;
    const ending = new AbortController();
    import("./phone/followAlarms")
      .then(({ followAlarms }) => followAlarms(ending.signal))
      .catch((error: unknown) => console.warn("[useReminderAlarms] init failed", error));
    return () => ending.abort();
  }, []);
}
