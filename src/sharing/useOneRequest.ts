import { useRef, useState } from "react";
import { showToast } from "../state/toast";

/**
 * Runs one request at a time: another one is ignored, also when Enter submits past a disabled
 * button. `run` resolves to whether the request succeeded, and shows a failure as a toast.
 */
export function useOneRequest() {
  const [busy, setBusy] = useState(false);
  const running = useRef(false);

  async function run(
    failure: string | ((error: unknown) => string),
    request: () => Promise<void>,
  ): Promise<boolean> {
    if (running.current) return false;
    running.current = true;
    setBusy(true);
    try {
      await request();
      return true;
    } catch (error) {
      showToast(typeof failure === "string" ? failure : failure(error));
      return false;
    } finally {
      running.current = false;
      setBusy(false);
    }
  }

  return { busy, run };
}
