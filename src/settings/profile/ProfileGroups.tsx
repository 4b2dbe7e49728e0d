import { useMenstrualCycle } from "../../cycle/useMenstrualCycle";
import { askToConfirm } from "../../shell/askToConfirm";
import { SettingsGroup, SettingsRow } from "../../shell/controls/SettingsRow";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { useUpdateCheck } from "../../shell/updates/useUpdateCheck";
import {
  chooseBackup,
  clearAllData,
  clearDataConfirmation,
  exportBackup,
  restoreBackup,
  restoreWarning,
} from "../backup/backupActions";
import { accountTips, deleteAccountWarning } from "./accountTips";
import { biometricsPage, openIdentityAccountPage, twoFactorPage } from "./identityHandOff";
import { useAccount, useIsSignedIn, useLocalModeSummary } from "./useAccount";
import "./ProfileGroups.css";

/** The titled groups of the profile page. */
export function ProfileGroups({ desktop = false }: { desktop?: boolean }) {
  const { navigate } = useNavigation();
  const { canTrack } = useMenstrualCycle();
  const signedIn = useIsSignedIn();
  const localModeSummary = useLocalModeSummary();
  return (
    <>
      {canTrack && (
        <SettingsGroup title="Zdraví">
          <SettingsRow
            icon="🩸"
            iconClass="peach"
            label="Menstruační cyklus"
            hint="Nastavení a deník"
            info={accountTips.cycle}
            arrow
            onClick={() => navigate("cycleSettings")}
          />
        </SettingsGroup>
      )}
      {signedIn && <AccountGroup />}
      <SettingsGroup title="Soukromí">
        <SettingsRow
          icon="🔒"
          iconClass="peach"
          label="Lokální režim"
          hint={localModeSummary}
          info={accountTips.localMode}
          arrow
          onClick={() => navigate("localModeSettings")}
        />
        <SettingsRow
          icon="🔒"
          label="Ochrana osobních údajů"
          hint="Jak nakládáme s daty"
          info="Otevře plné znění zásad — jaké údaje sbíráme, proč, jak dlouho je držíme a jaká máš práva podle GDPR."
          arrow
          onClick={() => navigate("privacy")}
        />
        <SettingsRow
          icon="📄"
          label="Obchodní podmínky"
          hint="Pravidla používání"
          info="Otevře plné znění podmínek — smluvní vztah mezi tebou a provozovatelem aplikace."
          arrow
          onClick={() => navigate("terms")}
        />
        {!desktop && (
          <SettingsRow
            icon="👥"
            label="Pravidla Komunity"
            hint="Co smí jít ven"
            info="Otevře pravidla veřejných seznamů míst — co se smí publikovat, jak se hodnotí a jak nahlásit obsah."
            arrow
            onClick={() => navigate("communityRules")}
          />
        )}
      </SettingsGroup>
      <DataGroup />
      <UpdateGroup />
    </>
  );
}

function AccountGroup() {
  const { deleteAccount } = useAccount();
  const handOff = (page: typeof biometricsPage) => () =>
    openIdentityAccountPage(page, "/profile", document.documentElement.dataset.theme);
  const askToDelete = async () => {
    const text = deleteAccountWarning.join("\n\n");
    if (await askToConfirm({ title: "Smazat účet", text, deletes: true })) await deleteAccount();
  };
  return (
    <SettingsGroup title="Účet">
      <SettingsRow
        icon="👆"
        iconClass="sky"
        label="Biometrické přihlášení"
        hint="Otisk prstu místo hesla"
        info={accountTips.biometrics}
        arrow
        onClick={handOff(biometricsPage)}
      />
      <SettingsRow
        icon="🔐"
        iconClass="sky"
        label="Dvoufázové ověření"
        hint="Authenticator po heslu"
        info={accountTips.twoFactor}
        arrow
        onClick={handOff(twoFactorPage)}
      />
      <SettingsRow
        icon="⚠️"
        iconClass="peach"
        label="Smazat účet trvale"
        hint="Nevratné, včetně cloud dat"
        info={accountTips.deleteAccount}
        danger
        arrow
        onClick={askToDelete}
      />
    </SettingsGroup>
  );
}

async function askToRestore(): Promise<void> {
  const backup = await chooseBackup();
  if (!backup) return;
  const text = `Nahradit data v telefonu zálohou ze souboru „${backup.name}"?\n\n${restoreWarning}`;
  if (await askToConfirm({ title: "Obnovit ze zálohy", text, deletes: true })) {
    await restoreBackup(backup.data);
  }
}

async function askToClear(): Promise<void> {
  if (await askToConfirm({ ...clearDataConfirmation, deletes: true })) await clearAllData();
}

function DataGroup() {
  return (
    <SettingsGroup title="Data">
      <SettingsRow
        icon="📤"
        iconClass="green"
        label="Exportovat data"
        hint="Záloha do souboru JSON"
        info="Uloží data z telefonu do jednoho souboru JSON — seznamy, obchody, historii i nastavení. Hodí se jako záloha před přeinstalací."
        arrow
        onClick={exportBackup}
      />
      <SettingsRow
        icon="📥"
        iconClass="sky"
        label="Načíst ze zálohy"
        hint="Obnovení ze souboru JSON"
        info="Načte dřív vyexportovaný soubor JSON a nahradí jím seznamy, obchody, historii i nastavení v telefonu. Hodí se po přeinstalaci aplikace — současná data se přepíšou."
        arrow
        onClick={askToRestore}
      />
      <SettingsRow
        icon="🗑️"
        iconClass="peach"
        label="Vymazat vše"
        hint="Vrátí aplikaci do výchozího stavu"
        info="Nevratně smaže seznamy, historii i nastavení uložené v telefonu a aplikaci restartuje do výchozího stavu. Data na serveru se nemažou."
        danger
        arrow
        onClick={askToClear}
      />
    </SettingsGroup>
  );
}

const profileUpdateStates = {
  idle: { icon: "🔄", iconClass: "sky", hint: "Ověř, jestli je venku novější verze" },
  checking: { icon: "🔄", iconClass: "sky", hint: "Kontroluji…" },
  current: { icon: "✅", iconClass: "green", hint: "Máš nejnovější verzi" },
  available: { icon: "⬆️", iconClass: "sky", hint: "Je k dispozici nová verze" },
  offline: { icon: "📡", iconClass: "peach", hint: "Bez připojení — novou verzi nejde zjistit" },
} as const;

const versionText = (name: string | null) => (name ? `v${name}` : "—");

function UpdateGroup() {
  const { supported, channel, status, installedName, serverName, check } = useUpdateCheck();
  if (!supported) return null;
  const isPlay = channel === "play";
  return (
    <SettingsGroup title="Aktualizace">
      <SettingsRow
        {...profileUpdateStates[status]}
        label="Aktualizace aplikace"
        info={
          isPlay
            ? "Porovná verzi v telefonu s tou v Google Play. Když je novější, nabídne aktualizaci přímo v aplikaci — nemusíš otevírat obchod."
            : "Porovná verzi v telefonu s tou na serveru. Když je novější, nabídne stažení. Kontrola běží jen na nativní aplikaci (APK), ne ve webové verzi."
        }
      >
        <p className="set-hint profile-versions">
          Nainstalováno {versionText(installedName)} · {isPlay ? "v Play" : "na serveru"}{" "}
          {versionText(serverName)}
        </p>
        <button
          type="button"
          className="btn btn--wide"
          disabled={status === "checking"}
          onClick={check}
        >
          {status === "checking" ? "Kontroluji…" : "Zkontrolovat aktualizace"}
        </button>
      </SettingsRow>
    </SettingsGroup>
  );
}

export function SessionButton() {
  const { signIn, signOut } = useAccount();
  const signedIn = useIsSignedIn();
  const askToSignOut = async () => {
    const text = "Odhlásit se? Lokální data zůstanou v telefonu.";
    if (await askToConfirm({ title: "Odhlásit se", text })) await signOut();
  };
  return signedIn ? (
    <button type="button" className="btn btn--wide pane profile-session" onClick={askToSignOut}>
      Odhlásit se
    </button>
  ) : (
    <button type="button" className="btn btn--wide btn--primary profile-session" onClick={signIn}>
      Přihlásit se
    </button>
  );
}
