import { Page } from "framework7-react";
import { useAtomValue } from "jotai";
import { type ComponentType, useState } from "react";
import {
  BackupSection,
  LocalModeSection,
  SecuritySection,
} from "../../settings/v2/accountSections";
import { ProfileSection } from "../../settings/v2/ProfileSection";
import {
  AiSection,
  AppearanceSection,
  NotificationsSection,
  PreferencesSection,
} from "../../settings/v2/preferenceSections";
import { SettingsConfirmHost } from "../../settings/v2/SettingsConfirmHost";
import { ShortcutsSection } from "../../settings/v2/ShortcutsSection";
import {
  type SettingsSectionId,
  settingsSectionAtom,
  settingsSectionOf,
} from "../../settings/v2/settingsSections";
import "../../shell/ds/page.css";
import type { SettingsConfirmRequest, SettingsSectionProps } from "../../shell/ds/settingsBlocks";
import "./SettingsPage.css";

const settingsSectionViews: Record<SettingsSectionId, ComponentType<SettingsSectionProps>> = {
  predvolby: PreferencesSection,
  profil: ProfileSection,
  notifikace: NotificationsSection,
  zabezpeceni: SecuritySection,
  ai: AiSection,
  vzhled: AppearanceSection,
  zkratky: ShortcutsSection,
  lokalni: LocalModeSection,
  data: BackupSection,
};

export default function SettingsPage() {
  const { id, label } = settingsSectionOf(useAtomValue(settingsSectionAtom));
  const [confirm, setConfirm] = useState<SettingsConfirmRequest | null>(null);
  const Section = settingsSectionViews[id];
  return (
    <Page name="settings" className="ds ds-page" pageContent={false}>
      <div key={id} className="ds-page__body" data-testid="settings-page">
        <div className="ds-settings">
          <h1 className="ds-title ds-title--page" data-testid="settings-title">
            {label}
          </h1>
          <Section ask={setConfirm} />
        </div>
      </div>
      <SettingsConfirmHost confirm={confirm} onClose={() => setConfirm(null)} />
    </Page>
  );
}
