/*
 * Turns the preference descriptions supplied by usePreferences into rows of settings controls.
 * Rows does the shared work: it takes one group, drops the hidden entries, joins each remaining
 * one with its tip by id and picks a widget from the kind of control. The exported groups wrap
 * that in a titled section, and the haptic one adds a button for trying the result. Values and
 * setters arrive inside each control, so no component here keeps state of its own.
 */
import { Segmented, Select, Slider } from "../../shell/controls/rowControls";
import { SettingsGroup, SettingsRow, SwitchRow } from "../../shell/controls/SettingsRow";
import { useAppVersion } from "../../shell/updates/useAppVersion";
import { useSettings } from "../../state/useSettings";
import { preferenceTips } from "./preferenceTips";
import {
  hapticStyleChoices,
  type Preference,
  type PreferenceGroup,
  type PreferenceId,
  usePreferences,
} from "./usePreferences";
import "../settings.css";

// The preference groups of the mobile and the classic desktop settings pages.

const maxSegments = 3;

function Rows({ group }: { group: PreferenceGroup }) {
  // The wider type lets one loop handle any group, whichever ids it has. It also makes an entry
  // possibly undefined, hence the optional check below. Rows appear in the key order of the group
  // object.
  const preferences: Partial<Record<string, Preference>> = usePreferences()[group];
  return Object.entries(preferences).map(([id, preference]) => {
    if (!preference?.shown) return null;
    // Takes control and shown out so that only the text props are spread into the row components.
    const { control, shown: _, ...texts } = preference;
    // Object.entries widens keys to string, so the cast restores the id type needed for the tip
    // lookup.
    const row = { ...texts, info: preferenceTips[id as PreferenceId] };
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
    // The earlier returns have ruled out switch, link and slider, so the type is narrowed to a
    // control with options. A new kind needs its own branch above this point.
    const { options, value, set } = control;
    // Three options still fit the segmented control; a fourth switches the row to a select.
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
      <Rows group="assistant" />
    </SettingsGroup>
  );
}

export function NotificationsGroup() {
  return (
    <SettingsGroup title="Notifikace">
      <Rows group="notifications" />
    </SettingsGroup>
  );
}

export function ConnectionsGroup() {
  return (
    <SettingsGroup title="Propojení">
      <Rows group="connections" />
    </SettingsGroup>
  );
}

/**
 * Desktop rows share the section with the general ones and come first; without the prop they are
 * left out.
 */
export function AppearanceGroup({ desktop = false }: { desktop?: boolean }) {
  return (
    <SettingsGroup title="Vzhled">
      {desktop && <Rows group="desktop" />}
      <Rows group="appearance" />
    </SettingsGroup>
  );
}

export function HapticsGroup() {
  const { hapticStyle, hapticMs, hapticAmplitude } = useSettings().prefs;
  // The visibility of the length row decides the hint for both values. When it is shown, 12 and
  // 200 read as "12 ms · síla 200"; otherwise the hint is the label of the chosen style.
  const hasSliders = usePreferences().haptics.hapticMs.shown;
  return (
    <SettingsGroup title="Haptická odezva · dočasné">
      <Rows group="haptics" />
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
