import { SettingsGroup, SettingsRow } from "../../shell/controls/SettingsRow";
import type { AiChoice } from "../../sync/calls/admin";
import type { ServiceChoice } from "./useAdmin";

const offeredModel = { id: "qwen3.7-plus", label: "Kvalitní" };

const defaultParsePrompts = [
  { id: "v1", label: "Původní", characters: 10325 },
  { id: "v2", label: "Kratší", characters: 7826 },
  { id: "v3", label: "Optimalizovaná", characters: 10325 },
];

const modelLabel = ({ label }: AiChoice) => label || offeredModel.label;

function promptLabel({ label, characters = 0 }: AiChoice): string {
  return `${label} · ${(characters / 1000).toFixed(1).replace(".", ",")} tis.`;
}

interface AiSettingsPanelProps {
  aiModel: ServiceChoice;
  parsePrompt: ServiceChoice;
}

export function AiSettingsPanel({ aiModel, parsePrompt }: AiSettingsPanelProps) {
  const models = aiModel.options?.length ? aiModel.options : [offeredModel];
  const prompts = parsePrompt.options?.length ? parsePrompt.options : defaultParsePrompts;
  const offered = models.find(({ id }) => id === offeredModel.id);
  return (
    <SettingsGroup title="AI nastavení">
      <SettingsRow
        icon="🧠"
        label="AI model"
        hint="Kvalitní"
        info="Rozbor diktátu, kategorií i fotek běží na kvalitním modelu. Přepis nahrávky jde přes specializovanou službu. Tohle je volba pro celou službu."
      >
        {offered && <ChoiceButtons choice={aiModel} options={[offered]} labelOf={modelLabel} />}
      </SettingsRow>
      <SettingsRow
        icon="📝"
        label="Prompt rozboru"
        hint="Jak AI čte diktát do košíku"
        info="Výchozí je Optimalizovaná: stejný text jako Původní. Kategorie, recepty a pravidla košíku jdou před seznam položek, který se mění každé volání, takže sleva z cache sahá až k němu. Kratší má totéž pořadí v kratší próze. Původní je dosavadní pořadí. Volba platí hned pro všechny. První rozbor po přepnutí je ještě plná cena."
      >
        <ChoiceButtons choice={parsePrompt} options={prompts} labelOf={promptLabel} />
      </SettingsRow>
    </SettingsGroup>
  );
}

interface ChoiceButtonsProps {
  choice: ServiceChoice;
  options: AiChoice[];
  labelOf: (option: AiChoice) => string;
}

function ChoiceButtons({ choice, options, labelOf }: ChoiceButtonsProps) {
  return (
    <div className="operator-choices">
      {options.map((option) => (
        <button
          key={option.id}
          type="button"
          className="pill"
          aria-pressed={option.id === choice.selectedId}
          disabled={choice.busy}
          onClick={() => choice.select(option.id)}
        >
          {labelOf(option)}
        </button>
      ))}
    </div>
  );
}
