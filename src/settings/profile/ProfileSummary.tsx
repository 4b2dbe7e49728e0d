import { Settings } from "lucide-react";
import { Avatar } from "../../shell/controls/Avatar";
import { SettingsGroup, SettingsRow } from "../../shell/controls/SettingsRow";
import { PencilIcon } from "../../shell/icons";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { useAppVersion } from "../../shell/updates/useAppVersion";
import { useAppState } from "../../state/useAppState";
import { useAccount } from "./useAccount";
import "../settings.css";
import "./ProfileSummary.css";

export function ProfileHeader() {
  const { navigate, up } = useNavigation();
  return (
    <SubHeader
      title="Profil"
      subtitle="Tvůj účet"
      onBack={up}
      extra={
        <button
          type="button"
          className="head-action"
          aria-label="Nastavení"
          onClick={() => navigate("settings")}
        >
          <Settings />
        </button>
      }
    />
  );
}

/** Who the user is, their counters, and the links to profile editing and the notification feed. */
export function ProfileSummary() {
  const { name, email, initials, avatar } = useAccount();
  const { navigate } = useNavigation();
  const history = useAppState((state) => state.history);
  const counters = {
    Seznamů: useAppState((state) => state.lists.length),
    Nákupů: history.length,
    Položek: history.reduce((sum, { items }) => sum + (Number(items) || 0), 0),
  };
  return (
    <>
      <div className="pane profile-card">
        <div className="profile-picture">
          <Avatar className="profile-avatar" avatar={avatar} initials={initials} aria-hidden />
          <button
            type="button"
            className="profile-edit"
            aria-label="Upravit profil"
            onClick={() => navigate("editProfile")}
          >
            <PencilIcon size={15} />
          </button>
        </div>
        <p className="profile-name">{name}</p>
        <p className="profile-email">{email}</p>
        <ul className="profile-counters">
          {Object.entries(counters).map(([label, count]) => (
            <li key={label}>
              <b className="num">{count.toLocaleString("cs")}</b> {label}
            </li>
          ))}
        </ul>
      </div>
      <SettingsGroup>
        <SettingsRow
          icon="👤"
          label="Jméno, foto, kontakty"
          arrow
          onClick={() => navigate("editProfile")}
        />
        <SettingsRow icon="🔔" label="Notifikace" arrow onClick={() => navigate("notifications")} />
      </SettingsGroup>
    </>
  );
}

export function ProfileVersion() {
  return <p className="settings-foot">Verze aplikace v{useAppVersion()}</p>;
}
