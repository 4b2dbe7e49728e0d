import { LogOut } from "lucide-react";
import {
  MoveCalendarTasksRow,
  PhoneCalendarsStatusRow,
} from "../../calendar/phone/webSettingsRows";
import { useMenstrualCycle } from "../../cycle/useMenstrualCycle";
import { isNativeApp } from "../../native/platform";
import { Avatar } from "../../shell/controls/Avatar";
import {
  SettingsButton,
  SettingsCard,
  SettingsField,
  type SettingsSectionProps,
} from "../../shell/ds/settingsBlocks";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { accountTips, deleteAccountWarning } from "../profile/accountTips";
import { useAccount, useIsSignedIn } from "../profile/useAccount";
import "./sections.css";

export function ProfileSection({ ask }: SettingsSectionProps) {
  const { name, email, initials, avatar, signIn, signOut, deleteAccount } = useAccount();
  const signedIn = useIsSignedIn();
  const { canTrack } = useMenstrualCycle();
  const { navigate } = useNavigation();

  const askToSignOut = () =>
    ask({
      title: "Odhlásit se",
      text: "Odhlásit se? Lokální data zůstanou v tomto zařízení.",
      ok: "Odhlásit se",
      icon: <LogOut />,
      tone: "neutral",
      onOk: signOut,
    });
  const askToDelete = () =>
    ask({
      title: "Smazat účet",
      text: deleteAccountWarning.join(" "),
      ok: "Smazat účet",
      onOk: deleteAccount,
    });

  return (
    <>
      <SettingsCard title="Profil">
        <SettingsField label="Profilová fotka">
          <Avatar className="ds-settings__avatar" avatar={avatar} initials={initials} />
        </SettingsField>
        <SettingsField label="Jméno">{name}</SettingsField>
        <SettingsField label="E-mail">{email}</SettingsField>
        <SettingsField label="Jméno, foto, kontakty" desc="Úpravy profilu">
          <SettingsButton testId="settings-profile-edit" onClick={() => navigate("editProfile")}>
            Upravit
          </SettingsButton>
        </SettingsField>
      </SettingsCard>
      {canTrack && (
        <SettingsCard title="Zdraví">
          <SettingsField
            label="Menstruační cyklus"
            desc="Nastavení a deník"
            info={accountTips.cycle}
          >
            <SettingsButton testId="settings-cycle" onClick={() => navigate("cycleSettings")}>
              Otevřít
            </SettingsButton>
          </SettingsField>
        </SettingsCard>
      )}
      {signedIn && !isNativeApp() && (
        <SettingsCard title="Propojení">
          <PhoneCalendarsStatusRow />
          <MoveCalendarTasksRow ask={ask} />
        </SettingsCard>
      )}
      <SettingsCard title="Účet">
        {signedIn ? (
          <>
            <SettingsField label="Odhlásit se" desc="Lokální data zůstanou v tomto zařízení">
              <SettingsButton testId="settings-logout" onClick={askToSignOut}>
                Odhlásit se
              </SettingsButton>
            </SettingsField>
            <SettingsField
              label="Smazat účet trvale"
              desc="Nevratné, včetně dat na serveru"
              info={accountTips.deleteAccount}
            >
              <SettingsButton testId="delete-account-btn" danger onClick={askToDelete}>
                Smazat účet
              </SettingsButton>
            </SettingsField>
          </>
        ) : (
          <SettingsField
            label="Přihlásit se"
            desc="Získáš synchronizaci mezi zařízeními a sdílení s rodinou"
          >
            <SettingsButton testId="settings-login" onClick={signIn}>
              Přihlásit se
            </SettingsButton>
          </SettingsField>
        )}
      </SettingsCard>
    </>
  );
}
