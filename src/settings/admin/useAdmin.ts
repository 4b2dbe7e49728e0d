import { useEffect, useState } from "react";
import { showToast } from "../../state/toast";
import {
  type AiSetting,
  type AiUsageReport,
  getAiModelSettings,
  getAiUsage,
  getParsePromptSettings,
  setAiModel,
  setParsePrompt,
} from "../../sync/calls/admin";

/** One choice that holds for the whole service. */
export interface ServiceChoice extends AiSetting {
  busy: boolean;
  select: (id: string) => void;
}

function useServiceChoice(save: (id: string) => Promise<AiSetting>, saved: string, failed: string) {
  const [setting, setSetting] = useState<AiSetting>({});
  const [busy, setBusy] = useState(false);
  const select = async (id: string) => {
    if (!id || id === setting.selectedId || busy) return;
    setBusy(true);
    try {
      const { options, selectedId } = await save(id);
      setSetting((last) => ({ options: options ?? last.options, selectedId: selectedId ?? id }));
      showToast(saved);
    } catch (error) {
      showToast((error instanceof Error && error.message) || failed);
    } finally {
      setBusy(false);
    }
  };
  const choice: ServiceChoice = { ...setting, busy, select };
  return [choice, setSetting] as const;
}

/** The operator's settings and usage report. Mount it for operators only. */
export function useAdmin() {
  const [aiModel, showModels] = useServiceChoice(
    setAiModel,
    "AI model uložen — platí hned pro všechny",
    "Uložení modelu selhalo",
  );
  const [parsePrompt, showPrompts] = useServiceChoice(
    setParsePrompt,
    "Prompt rozboru uložen — platí hned pro všechny",
    "Uložení promptu selhalo",
  );
  const [aiUsage, setAiUsage] = useState<AiUsageReport | null>(null);

  useEffect(() => {
    const load = async () => {
      showModels(await getAiModelSettings());
      showPrompts(await getParsePromptSettings().catch(() => ({})));
      setAiUsage(await getAiUsage());
    };
    // What fails to load stays empty, without a message.
    load().catch(() => {});
  }, [showModels, showPrompts]);

  return { aiModel, parsePrompt, aiUsage };
}
