import { Select } from "../shell/controls/rowControls";
import { SettingsGroup, SettingsRow, SwitchRow } from "../shell/controls/SettingsRow";
import { hourLabel } from "../utils/calendarDays";
import { useMenstrualCycle } from "./useMenstrualCycle";

const notices = [
  {
    on: "notifyPeriodStart",
    icon: "🔔",
    label: "Začátek menstruace",
    tip: "Jen tobě — do schránky v appce a jako push na telefon, když má přijít menstruace podle predikce.",
    switchLabel: "Upozornit na začátek menstruace",
    hour: "notifyPeriodHour",
    hourRowLabel: "Hodina — menstruace",
    selectLabel: "Hodina upozornění na menstruaci",
  },
  {
    on: "notifyOvulation",
    icon: "💙",
    label: "Ovulace",
    tip: "Jen tobě — do schránky v appce a jako push na telefon v den predikované ovulace.",
    switchLabel: "Upozornit na ovulaci",
    hour: "notifyOvulationHour",
    hourRowLabel: "Hodina — ovulace",
    selectLabel: "Hodina upozornění na ovulaci",
  },
] as const;

const hours = Array.from({ length: 24 }, (_, value) => ({ value, label: hourLabel(value) }));

export function CycleNoticeSettings() {
  const { settings, setSettings } = useMenstrualCycle();
  return (
    <SettingsGroup title="Upozornění">
      {notices.map(({ on, icon, label, tip, switchLabel }) => (
        <SwitchRow
          key={on}
          icon={icon}
          label={label}
          hint="Výchozí vypnuto"
          info={tip}
          switchLabel={switchLabel}
          on={settings[on]}
          onToggle={(value) => setSettings({ [on]: value })}
        />
      ))}
      {notices
        .filter(({ on }) => settings[on])
        .map(({ hour, hourRowLabel, selectLabel }) => (
          <SettingsRow
            key={hour}
            icon="🕘"
            label={hourRowLabel}
            hint={`Ukáže se v ${hourLabel(settings[hour])}`}
            info="Hodina platí v čase telefonu. Dřív než ve zvolenou hodinu upozornění nepřijde; když appka v tu dobu neběží, ukáže se po otevření — pořád ve stejný den. Menstruace a ovulace mají hodinu každá svou."
            control={
              <Select
                label={selectLabel}
                options={hours}
                value={settings[hour]}
                onChange={(value) => setSettings({ [hour]: value })}
              />
            }
          />
        ))}
    </SettingsGroup>
  );
}
