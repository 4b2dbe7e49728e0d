import { Segmented, Select, Slider } from "../../shell/controls/rowControls";
import { SettingsGroup, SettingsRow, SwitchRow } from "../../shell/controls/SettingsRow";
import { useAppVersion } from "../../shell/updates/useAppVersion";
import { useSettings } from "../../state/useSettings";
import { preferenceTips } from "./preferenceTips";
import { hapticStyleChoices, type PreferenceId, usePreferences } from "./usePreferences";
import "../settings.css";

// The preference groups of the mobile and the classic desktop settings pages.

const maxSegments = 3;

function Rows({ ids }: { ids: readonly PreferenceId[] }) {
  const preferences = usePreferences();
  return ids.map((id) => {
    const { control, shown, ...texts } = preferences[id];
    if (!shown) return null;
    const row = { ...texts, info: preferenceTips[id] };
    if (control.kind === "switch")
      return <SwitchRow key={id} {...row} on={control.on} onToggle={control.set} />;
    if (control.kind === "link")
      return <SettingsRow key={id} {...row} arrow onClick={control.open} />;
    if (control.kind === "slider") {
      const { max, unit, value, set } = control;
      return (
        <SettingsRow key={id} {...row}>
          <Slider label={row.label} min={1} max={max} unit={unit} value={value} onChange={set} />
        </SettingsRow>
      );
    }
    const { options, value, set } = control;
    const Choices = options.length > maxSegments ? Select : Segmented;
    return (
      <SettingsRow key={id} {...row}>
        <Choices label={row.label} options={options} value={value} onChange={set} />
      </SettingsRow>
    );
  });
}

export function AssistantGroup() {
  return (
    <SettingsGroup title="AI Asistent">
      <Rows
        ids={["transcription", "language", "quickList", "pushToTalk", "autoCreateCategories"]}
      />
    </SettingsGroup>
  );
}

export function NotificationsGroup() {
  return (
    <SettingsGroup title="Notifikace">
      <Rows ids={["notifications"]} />
    </SettingsGroup>
  );
}

export function ConnectionsGroup() {
  return (
    <SettingsGroup title="Propojení">
      <Rows ids={["phoneCalendars"]} />
    </SettingsGroup>
  );
}

const appearanceIds: PreferenceId[] = [
  "theme",
  "locale",
  "bottomNav",
  "homeView",
  "heroActiveList",
  "itemDetailView",
  "doneCarts",
  "calendarDoneTasks",
  "deleteEmptyNoConfirm",
  "showCategories",
  "joinedItems",
  "quickAdd",
  "dragReorder",
  "swipeDelete",
  "checkStages",
  "doneToBottom",
  "doneToBottomDelay",
  "keepEmptyCategories",
  "subItems",
  "subItemsInline",
  "itemDensity",
  "listDensity",
  "autoListColor",
  "showItemColorsInCart",
  "showItemColorsInBasket",
  "showItemNotesInList",
  "showItemPhotosInList",
];

export function AppearanceGroup({ desktop = false }: { desktop?: boolean }) {
  return (
    <SettingsGroup title="Vzhled">
      <Rows ids={desktop ? ["desktopV2", ...appearanceIds] : appearanceIds} />
    </SettingsGroup>
  );
}

export function HapticsGroup() {
  const { hapticStyle, hapticMs, hapticAmplitude } = useSettings().prefs;
  const hasSliders = usePreferences().hapticMs.shown;
  return (
    <SettingsGroup title="Haptická odezva · dočasné">
      <Rows ids={["hapticStyle", "hapticMs", "hapticAmplitude"]} />
      <SettingsRow
        icon="📳"
        label="Vyzkoušet"
        hint={
          hasSliders ? `${hapticMs} ms · síla ${hapticAmplitude}` : hapticStyleChoices[hapticStyle]
        }
        control={
          // No handler: the app-wide tap detector gives every button its pulse.
          <button type="button" className="btn">
            Ťuknout
          </button>
        }
      />
    </SettingsGroup>
  );
}

export function SettingsFooter() {
  return <p className="settings-foot">Kvelo · v{useAppVersion()} · ❤️ od tebe</p>;
}
