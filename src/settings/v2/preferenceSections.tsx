import { Gauge } from "lucide-react";
import { useAuth } from "../../auth/useAuth";
import { useMenstrualCycle } from "../../cycle/useMenstrualCycle";
import { notificationSettingGroups } from "../../notifications/notificationSettingGroups";
import {
  SettingsButton,
  SettingsCard,
  SettingsField,
  type SettingsSectionProps,
  SettingsSelect,
  SettingsSwitch,
} from "../../shell/ds/settingsBlocks";
import { useNotificationPrefs } from "../../state/notificationPrefs";
import { useSettings } from "../../state/useSettings";
import { type AiTier, type AiTiers, aiTierEconomy } from "../../sync/calls/aiModels";
import { aiTierChoices, aiTierRows, economyConfirmation } from "../ai/aiTierRows";
import { useAiModels } from "../ai/useAiModels";
import { type Preference, type PreferenceId, usePreferences } from "../preferences/usePreferences";
import { desktopPreferences } from "./desktopPreferences";
import "./sections.css";

interface PreferenceCardProps {
  title: NonNullable<(typeof desktopPreferences)[PreferenceId]>["card"];
  /** Descriptions that depend on other settings. */
  descs?: Partial<Record<PreferenceId, string>>;
}

function PreferenceCard({ title, descs = {} }: PreferenceCardProps) {
  const preferences: Record<PreferenceId, Preference> = Object.assign(
    {},
    ...Object.values(usePreferences()),
  );
  const ids = Object.keys(desktopPreferences) as PreferenceId[];
  return (
    <SettingsCard title={title}>
      {ids.map((id) => {
        const place = desktopPreferences[id];
        const { label, hint, control, shown } = preferences[id];
        if (!shown || place?.card !== title) return null;
        const { name, info, desc = hint, testId } = place;
        return (
          <SettingsField
            key={id}
            label={label}
            desc={descs[id] ?? desc}
            info={info}
            testId={testId}
          >
            {control.kind === "switch" && (
              <SettingsSwitch id={name} label={label} on={control.on} onChange={control.set} />
            )}
            {control.kind === "choice" && (
              <SettingsSelect
                testId={`select-${name}`}
                label={label}
                options={control.options}
                value={control.value}
                onChange={control.set}
              />
            )}
            {control.kind === "link" && (
              <SettingsButton testId={`settings-${name}`} onClick={control.open}>
                Upravit
              </SettingsButton>
            )}
          </SettingsField>
        );
      })}
    </SettingsCard>
  );
}

export function PreferencesSection() {
  return (
    <>
      <PreferenceCard title="Obecné" />
      <PreferenceCard title="Košíky a položky" />
      <PreferenceCard title="Kalendář" />
    </>
  );
}

export const AppearanceSection = () => <PreferenceCard title="Vzhled" />;

export function AiSection({ ask }: SettingsSectionProps) {
  const { localVoiceOnly } = useSettings().prefs;
  const { aiModels, busy, setTier } = useAiModels(useAuth().auth.mode === "logged");
  const tierRows = aiTierRows(aiModels);
  const transcriptionDesc = localVoiceOnly
    ? "Lokální hlas — jen zařízení"
    : "Zařízení funguje offline, umělá inteligence je přesnější";

  const chooseTier = (field: keyof AiTiers, tier: AiTier) => {
    if (busy) return;
    const save = () => setTier({ [field]: tier });
    if (tier !== aiTierEconomy) return save();
    const { title, text, confirm } = economyConfirmation;
    ask({ title, text, ok: confirm, icon: <Gauge />, tone: "neutral", onOk: save });
  };

  return (
    <>
      <PreferenceCard title="Hlas a kategorie" descs={{ transcription: transcriptionDesc }} />
      {tierRows.length > 0 && (
        <SettingsCard title="Úroveň AI modelu">
          {tierRows.map(({ field, label, hint, tooltip, tier }) => (
            <SettingsField key={field} label={label} desc={hint} info={tooltip}>
              <SettingsSelect
                testId={`select-${field}`}
                label={label}
                options={aiTierChoices}
                value={tier}
                onChange={(chosen) => chooseTier(field, chosen)}
              />
            </SettingsField>
          ))}
        </SettingsCard>
      )}
    </>
  );
}

export function NotificationsSection() {
  const { notificationPrefs, setNotificationPrefs } = useNotificationPrefs();
  const { canTrack } = useMenstrualCycle();
  return (
    <>
      <SettingsCard title="Obecné">
        <SettingsField
          label="Upozornění zapnuta"
          desc="Hlavní vypínač pro všechna upozornění"
          info="Vypne všechna upozornění v aplikaci najednou. Jednotlivé typy níž zůstanou uložené — po zapnutí se zase uplatní. Platí pro schránku a pro upozornění, když je appka otevřená."
        >
          <SettingsSwitch
            id="notif-master"
            label="Upozornění zapnuta"
            on={notificationPrefs.enabled}
            onChange={(enabled) => setNotificationPrefs({ enabled })}
          />
        </SettingsField>
      </SettingsCard>
      {notificationSettingGroups(canTrack).map(({ title, hint, items }) => (
        <SettingsCard key={title} title={title} hint={hint} dim={!notificationPrefs.enabled}>
          {items.map(({ key, label, hint }) => (
            <SettingsField key={key} label={label} desc={hint}>
              <SettingsSwitch
                id={`notif-${key}`}
                label={label}
                on={notificationPrefs[key]}
                onChange={(on) => setNotificationPrefs({ [key]: on })}
              />
            </SettingsField>
          ))}
        </SettingsCard>
      ))}
      <p className="ds-settings__note">
        Upozorňuje se jen na změny od ostatních. Vlastní akce se nehlásí.
      </p>
    </>
  );
}
