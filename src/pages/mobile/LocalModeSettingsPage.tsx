import { Page } from "framework7-react";
import { SettingsGroup, SwitchRow } from "../../shell/controls/SettingsRow";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { localModeGroups } from "../../sync/deviceOnly";
import { localModeTexts } from "../../sync/localMode/localModeTexts";
import { useLocalMode } from "../../sync/localMode/useLocalMode";

export default function LocalModeSettingsPage() {
  const { up } = useNavigation();
  const { isLocal, allLocal, setDomainLocal, setMasterLocal } = useLocalMode();
  return (
    <Page name="localModeSettings">
      <SubHeader title="Lokální režim" subtitle="Data jen v tomto zařízení" onBack={up} />
      <SettingsGroup title="Oblasti">
        <SwitchRow
          icon={localModeTexts.all.icon}
          label="Vše jen v tomto zařízení"
          hint="Zapne lokální režim u všech oblastí naráz"
          info={localModeTexts.all.info}
          on={allLocal}
          onToggle={setMasterLocal}
        />
        {localModeGroups.map(({ domain, label, hint }) => (
          <SwitchRow
            key={domain}
            icon={localModeTexts[domain].icon}
            label={label}
            hint={hint}
            info={localModeTexts[domain].info}
            switchLabel={`${label} jen v tomto zařízení`}
            on={isLocal(domain)}
            onToggle={(on) => setDomainLocal(domain, on)}
          />
        ))}
      </SettingsGroup>
    </Page>
  );
}
