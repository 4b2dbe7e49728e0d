import { useEffect, useRef, useState } from "react";
import { showToast } from "../../state/toast";
import { apiErrorText } from "../../sync/apiErrors";
import {
  type AiModels,
  type AiTiers,
  getMyAiModels,
  updateMyAiModels,
} from "../../sync/calls/aiModels";
import { cancellableThen } from "../../utils/cancellableThen";

/** The user's AI model tiers, which live on the server only. Null until loaded, and after a failure. */
export function useAiModels(enabled: boolean) {
  const [aiModels, setAiModels] = useState<AiModels | null>(null);
  const [busy, setBusy] = useState(false);
  // `setTier` may be called from an earlier render, after a confirm dialog.
  const saving = useRef(false);

  useEffect(() => {
    if (!enabled) return;
    const cancel = cancellableThen(getMyAiModels(), setAiModels);
    return () => {
      cancel();
      setAiModels(null);
    };
  }, [enabled]);

  const setTier = async (patch: Partial<AiTiers>) => {
    if (!aiModels || saving.current) return;
    const { audioTier, visionTier } = aiModels;
    const next = { audioTier, visionTier, ...patch };
    if (next.audioTier === audioTier && next.visionTier === visionTier) return;
    saving.current = true;
    setBusy(true);
    try {
      const saved = await updateMyAiModels(next);
      setAiModels((current) => current && (saved ?? { ...current, ...next }));
      showToast("Model uložen — platí od dalšího použití");
    } catch (error) {
      showToast(apiErrorText(error, navigator.onLine));
    } finally {
      saving.current = false;
      setBusy(false);
    }
  };

  return { aiModels, busy, setTier };
}
