import { useAuth } from "../../auth/useAuth";
import { askToConfirm } from "../../shell/askToConfirm";
import { Segmented } from "../../shell/controls/rowControls";
import { SettingsGroup, SettingsRow } from "../../shell/controls/SettingsRow";
import { type AiModels, type AiTiers, aiTierEconomy } from "../../sync/calls/aiModels";
import { aiTierChoices, aiTierRows, economyConfirmation } from "./aiTierRows";
import { useAiModels } from "./useAiModels";

/** The picker with the signed-in user's tiers. */
export function AiModelGroup() {
  const { aiModels, busy, setTier } = useAiModels(useAuth().auth.mode === "logged");
  return <AiModelPicker aiModels={aiModels} busy={busy} onSetTier={setTier} />;
}

interface AiModelPickerProps {
  aiModels: AiModels | null;
  busy: boolean;
  onSetTier: (patch: Partial<AiTiers>) => void;
}

function AiModelPicker({ aiModels, busy, onSetTier }: AiModelPickerProps) {
  const rows = aiTierRows(aiModels);
  if (!rows.length) return null;
  return (
    <SettingsGroup title="Úroveň AI modelu">
      {rows.map(({ field, icon, label, hint, tip, tier }) => (
        <SettingsRow key={field} icon={icon} label={label} hint={hint} info={tip}>
          <Segmented
            label={label}
            options={aiTierChoices.map((choice) => ({ ...choice, disabled: busy }))}
            value={tier}
            onChange={async (chosen) => {
              if (chosen === tier) return;
              if (chosen === aiTierEconomy && !(await askToConfirm(economyConfirmation))) return;
              onSetTier({ [field]: chosen });
            }}
          />
        </SettingsRow>
      ))}
    </SettingsGroup>
  );
}
