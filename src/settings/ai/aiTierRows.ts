import type { Choice } from "../../shell/controls/rowControls";
import {
  type AiModels,
  type AiTier,
  aiTierEconomy,
  aiTierQuality,
} from "../../sync/calls/aiModels";

export const aiTierChoices: Choice<AiTier>[] = [
  { value: aiTierQuality, label: "Kvalitní" },
  { value: aiTierEconomy, label: "Úsporný" },
];

export const economyConfirmation = {
  title: "Úsporný model",
  text: "Úsporný model chybuje častěji: může text špatně přeložit, část vynechat nebo nerozpoznat položky. Kvalitní model je přesnější. Opravdu přepnout?",
  confirm: "Přepnout",
};

const kinds = [
  {
    field: "audioTier",
    flag: "canChooseAudio",
    icon: "🎙️",
    label: "Model na nahrávání a rozbor",
    qualityHint: "Kvalitní — nejlepší výsledek",
    tip: "Platí pro přepis nahrávek a rozbor textu: diktování do košíku, povely, kategorie, názvy a vzhled košíků. Kvalitní model lépe rozumí dlouhému a nezřetelnému diktování. Změna platí od dalšího použití.",
    tooltip: "Platí pro přepis nahrávky i pro rozbor textu. Přepnout můžeš kdykoli.",
  },
  {
    field: "visionTier",
    flag: "canChooseVision",
    icon: "📷",
    label: "Model na fotky",
    qualityHint: "Kvalitní — nejlepší čtení",
    tip: "Platí pro čtení účtenek, lístků a dokumentů z fotky. Kvalitní model si lépe poradí s rukopisem i zmačkanou účtenkou. Změna platí od dalšího použití.",
    tooltip: "Platí pro čtení účtenek, lístků a dokumentů z fotky. Přepnout můžeš kdykoli.",
  },
] as const;

/** One row for each tier that the server lets the user choose. */
export function aiTierRows(aiModels: AiModels | null) {
  if (!aiModels) return [];
  return kinds
    .filter(({ flag }) => aiModels[flag])
    .map((kind) => {
      const tier = aiModels[kind.field];
      return {
        ...kind,
        tier,
        hint: tier === aiTierEconomy ? "Úsporný — častěji chybuje" : kind.qualityHint,
      };
    });
}
