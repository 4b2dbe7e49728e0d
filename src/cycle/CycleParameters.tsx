import { DraftInput } from "../shell/controls/DraftInput";
import { SettingsGroup, SettingsNote, SettingsRow } from "../shell/controls/SettingsRow";
import { addDays, dayKey } from "../utils/calendarDays";
import { type CycleKind, ovulationIndex } from "./cycleDays";
import { cycleKindColor } from "./cycleEntries";
import { cycleLimits } from "./cycleRecords";
import { cycleDayLabel } from "./cycleTexts";
import { DayField } from "./DayField";
import { useMenstrualCycle } from "./useMenstrualCycle";
import "./CycleParameters.css";

export function CycleParameters() {
  const { settings, setSettings } = useMenstrualCycle();
  return (
    <>
      <SettingsGroup title="Parametry cyklu">
        <SettingsRow icon="📅" label="Začátek poslední menstruace">
          <DayField
            label="Začátek poslední menstruace"
            value={dayKey(settings.lastPeriodStart) ?? ""}
            onChange={(day) => setSettings({ lastPeriodStart: day || null })}
          />
        </SettingsRow>
        <LengthRow name="cycleLength" icon="🔄" label="Délka cyklu (dny)" />
        <LengthRow
          name="periodLength"
          icon="💧"
          label="Délka menstruace (dny)"
          rule=", musí být kratší než cyklus"
        />
      </SettingsGroup>
      <SettingsNote>
        Ovulace ≈ {ovulationIndex(settings.cycleLengthDays) + 1}. den cyklu (LH−14) · plodné dny 5
        dní před ní; ovulace je den LH−14 a den po něm. Ruční značka menstruace posune další
        predikci.
      </SettingsNote>
      {settings.lastPeriodStart && <CyclePreview />}
    </>
  );
}

interface LengthRowProps {
  name: "cycleLength" | "periodLength";
  icon: string;
  label: string;
  rule?: string;
}

function LengthRow({ name, icon, label, rule = "" }: LengthRowProps) {
  const { settings, setSettings } = useMenstrualCycle();
  const [min, max] = [cycleLimits[`${name}Min`], cycleLimits[`${name}Max`]];
  return (
    <SettingsRow
      icon={icon}
      label={label}
      hint={`Povoleno ${min}–${max} dní (výchozí ${cycleLimits[`${name}Default`]})${rule}.`}
      control={
        <DraftInput
          type="number"
          inputMode="numeric"
          className="field cycle-length"
          aria-label={label}
          min={min}
          max={max}
          value={String(settings[`${name}Days`])}
          onCommit={(text) => setSettings({ [`${name}Days`]: Number(text) })}
        />
      }
    />
  );
}

function CyclePreview() {
  const { settings, getDayMap } = useMenstrualCycle();
  const now = new Date();
  const days = [...getDayMap(now, addDays(now, settings.cycleLengthDays - 1))];
  const today = days[0]?.[1];
  const firstDay = (kind: CycleKind) => days.find(([, day]) => day.kind === kind)?.[0];
  const lines = [
    {
      label: "Dnes",
      kind: today?.kind,
      value: today?.kind && cycleDayLabel(today, { withPhase: true }),
    },
    { label: "Nejbližší menstruace", kind: "period" as const, value: firstDay("period") },
    { label: "Nejbližší ovulace", kind: "ovulation" as const, value: firstDay("ovulation") },
  ].filter(({ value }) => value);
  return (
    lines.length > 0 && (
      <ul className="pane cycle-preview">
        {lines.map(({ label, kind, value }) => (
          <li key={label} style={{ "--dot": cycleKindColor(kind) }}>
            {label}: <b>{value}</b>
          </li>
        ))}
      </ul>
    )
  );
}
