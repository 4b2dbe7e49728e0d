import { useEffect, useEffectEvent } from "react";
import { showToast } from "../../state/toast";

/**
 * Closes a dialog whose record somebody else has deleted, with a toast. Otherwise it would reopen
 * when the record is restored.
 */
export function useCloseWhenGone(isGone: boolean, text: string, close: () => void): void {
  const onGone = useEffectEvent(() => {
    close();
    showToast(text);
  });
  useEffect(() => {
    if (isGone) onGone();
  }, [isGone]);
}
