import { Page } from "framework7-react";
import { useState } from "react";
import { AiModelGroup } from "../../settings/ai/AiModelPicker";
import {
  AppearanceGroup,
  AssistantGroup,
  NotificationsGroup,
  SettingsFooter,
} from "../../settings/preferences/PreferenceGroups";
import { SubHeader } from "../../shell/navigation/SubHeader";
import "./SettingsPage.css";

const desktopSettingsSections = [
  { key: "ai", icon: "✨", label: "AI Asistent", hint: "Diktování, přepis, kategorie" },
  { key: "notif", icon: "🔔", label: "Notifikace", hint: "Na co upozorňovat" },
  { key: "look", icon: "🎨", label: "Vzhled", hint: "Motiv a chování košíků" },
];

export default function SettingsPage() {
  const [open, setOpen] = useState("ai");
  return (
    <Page name="settings" className="desk-page">
      <SubHeader title="Nastavení" subtitle="Upravit aplikaci" />
      <div className="settings-columns">
        <div className="settings-columns-side desk-settings-side">
          <nav className="pane" aria-label="Sekce nastavení">
            {desktopSettingsSections.map(({ key, icon, label, hint }) => (
              <button
                key={key}
                type="button"
                className="set-head"
                aria-current={key === open}
                onClick={() => setOpen(key)}
              >
                <span className="set-icon" aria-hidden="true">
                  {icon}
                </span>
                <span className="set-text">
                  <span className="set-label">{label}</span>
                  <span className="set-hint">{hint}</span>
                </span>
              </button>
            ))}
          </nav>
          <SettingsFooter />
        </div>
        <div className="settings-columns-main">
          {open === "ai" && (
            <>
              <AssistantGroup />
              <AiModelGroup />
            </>
          )}
          {open === "notif" && <NotificationsGroup />}
          {open === "look" && <AppearanceGroup desktop />}
        </div>
      </div>
    </Page>
  );
}
