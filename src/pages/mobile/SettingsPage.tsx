import { Page } from "framework7-react";
import { isNativeApp } from "../../native/platform";
import { AiModelGroup } from "../../settings/ai/AiModelPicker";
import {
  AppearanceGroup,
  AssistantGroup,
  ConnectionsGroup,
  HapticsGroup,
  NotificationsGroup,
  SettingsFooter,
} from "../../settings/preferences/PreferenceGroups";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";

export default function SettingsPage() {
  const { up } = useNavigation();
  return (
    <Page name="settings">
      <SubHeader title="Nastavení" subtitle="Upravit aplikaci" onBack={up} />
      <AssistantGroup />
      <NotificationsGroup />
      {isNativeApp() && <ConnectionsGroup />}
      <AiModelGroup />
      <AppearanceGroup />
      <HapticsGroup />
      <SettingsFooter />
    </Page>
  );
}
