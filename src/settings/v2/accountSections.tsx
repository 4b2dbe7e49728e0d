import { ArchiveRestore } from "lucide-react";
import {
  SettingsButton,
  SettingsCard,
  SettingsField,
  type SettingsSectionProps,
} from "../../shell/ds/settingsBlocks";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { useAppVersion } from "../../shell/updates/useAppVersion";
import {
  chooseBackup,
  clearAllData,
  clearDataConfirmation,
  exportBackup,
  restoreBackup,
  restoreWarning,
} from "../backup/backupActions";
import { accountTips } from "../profile/accountTips";
import { biometricsPage, openIdentityAccountPage, twoFactorPage } from "../profile/identityHandOff";
import { useAccount, useIsSignedIn, useLocalModeSummary } from "../profile/useAccount";
import "./sections.css";

export function SecuritySection() {
  const { signIn } = useAccount();
  const signedIn = useIsSignedIn();
  const handOff = (page: typeof biometricsPage) => () =>
    openIdentityAccountPage(page, "/settings", "light");
  return (
    <SettingsCard title="Přihlášení">
      {signedIn ? (
        <>
          <SettingsField
            label="Biometrické přihlášení"
            desc="Otisk prstu nebo obličej místo hesla"
            info={accountTips.biometrics}
          >
            <SettingsButton testId="settings-biometrics" onClick={handOff(biometricsPage)}>
              Nastavit
            </SettingsButton>
          </SettingsField>
          <SettingsField
            label="Dvoufázové ověření"
            desc="Kód z authenticatoru po heslu"
            info={accountTips.twoFactor}
          >
            <SettingsButton testId="settings-two-factor" onClick={handOff(twoFactorPage)}>
              Nastavit
            </SettingsButton>
          </SettingsField>
        </>
      ) : (
        <SettingsField label="Biometrika a dvoufázové ověření" desc="Nastavíš je po přihlášení">
          <SettingsButton testId="settings-security-login" onClick={signIn}>
            Přihlásit se
          </SettingsButton>
        </SettingsField>
      )}
    </SettingsCard>
  );
}

export function LocalModeSection() {
  const { navigate } = useNavigation();
  const summary = useLocalModeSummary();
  return (
    <>
      <SettingsCard title="Lokální režim">
        <SettingsField label="Lokální režim" desc={summary} info={accountTips.localMode}>
          <SettingsButton
            testId="settings-local-mode"
            onClick={() => navigate("localModeSettings")}
          >
            Nastavit
          </SettingsButton>
        </SettingsField>
      </SettingsCard>
      <SettingsCard title="Soukromí">
        <SettingsField label="Ochrana osobních údajů" desc="Jak nakládáme s daty">
          <SettingsButton testId="settings-privacy" onClick={() => navigate("privacy")}>
            Otevřít
          </SettingsButton>
        </SettingsField>
        <SettingsField label="Obchodní podmínky" desc="Pravidla používání">
          <SettingsButton testId="settings-terms" onClick={() => navigate("terms")}>
            Otevřít
          </SettingsButton>
        </SettingsField>
      </SettingsCard>
    </>
  );
}

export function BackupSection({ ask }: SettingsSectionProps) {
  const version = useAppVersion();
  const askToRestore = async () => {
    const backup = await chooseBackup();
    if (!backup) return;
    ask({
      title: "Obnovit ze zálohy",
      text: `Nahradit data v tomto zařízení zálohou ze souboru „${backup.name}"? ${restoreWarning}`,
      ok: "Obnovit",
      icon: <ArchiveRestore />,
      onOk: () => restoreBackup(backup.data),
    });
  };
  const askToClear = () => ask({ ...clearDataConfirmation, ok: "Vymazat vše", onOk: clearAllData });
  return (
    <>
      <SettingsCard title="Záloha">
        <SettingsField
          label="Exportovat data"
          desc="Seznamy, obchody, historie a nastavení do JSON"
          info="Uloží data do jednoho souboru JSON — seznamy, obchody, historii i nastavení. Hodí se jako záloha."
        >
          <SettingsButton testId="export-data-btn" onClick={exportBackup}>
            Exportovat
          </SettingsButton>
        </SettingsField>
        <SettingsField
          label="Načíst ze zálohy"
          desc="Obnovení ze souboru JSON"
          info="Načte dřív vyexportovaný soubor JSON a nahradí jím seznamy, obchody, historii i nastavení v tomto zařízení — současná data se přepíšou."
        >
          <SettingsButton testId="import-data-btn" onClick={askToRestore}>
            Načíst
          </SettingsButton>
        </SettingsField>
        <SettingsField
          label="Vymazat vše"
          desc="Vrátí aplikaci do výchozího stavu"
          info="Nevratně smaže seznamy, historii i nastavení uložené v tomto zařízení a aplikaci restartuje do výchozího stavu. Data na serveru se nemažou."
        >
          <SettingsButton testId="clear-data-btn" danger onClick={askToClear}>
            Vymazat
          </SettingsButton>
        </SettingsField>
      </SettingsCard>
      <p className="ds-settings__note" data-testid="settings-version">
        Kvelo · v{version}
      </p>
    </>
  );
}
