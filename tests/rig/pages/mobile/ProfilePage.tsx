import { useAppVersion } from "../../../../src/shell/updates/useAppVersion";
import { useUpdateCheck } from "../../../../src/shell/updates/useUpdateCheck";
import { RigButton, RigPage } from "../../RigPage";

/** Where the user looks for updates by hand. */
export default function ProfilePage() {
  const version = useAppVersion();
  const { status, installedName, serverName, check } = useUpdateCheck();
  return (
    <RigPage title="Profil">
      <p role="status">{`${version}: ${status}, ${installedName} → ${serverName}`}</p>
      <RigButton onPress={check}>Zkontrolovat aktualizace</RigButton>
    </RigPage>
  );
}
