import { Check } from "lucide-react";
import type { ReactNode } from "react";
import { showAlert } from "../../shell/askToChoose";
import { askToConfirm } from "../../shell/askToConfirm";
import {
  SettingsGroup,
  SettingsNote,
  SettingsRow,
  SwitchRow,
} from "../../shell/controls/SettingsRow";
import { buildConfig } from "../../state/buildConfig";
import { colorHex } from "../../state/colors";
import { calendarTitle, isWritable, type PhoneCalendar, pickDefaultCalendar } from "./calendars";
import "./settingsGroups.css";
import type { DeviceCalendarSettings } from "./useDeviceCalendarSettings";

interface GroupProps {
  settings: DeviceCalendarSettings;
}

function CalendarMark({ calendar, children }: { calendar: PhoneCalendar; children?: ReactNode }) {
  const style = { "--calendar-color": colorHex(calendar.color) };
  return (
    <span
      className={children ? "calendar-mark calendar-mark--tile" : "calendar-mark"}
      style={style}
    >
      {children ?? "●"}
    </span>
  );
}

/** The permission, and which calendars the app shows. */
export function ReadingGroup({ settings }: GroupProps) {
  const { permission, calendars, counts, error } = settings;
  const isGranted = permission === "granted";
  if (!permission && !error) return null;
  return (
    <SettingsGroup title={isGranted ? "Čtení a úpravy" : undefined}>
      {isGranted && <SettingsRow icon="📅" iconClass="green" label="Čtení kalendářů je povolené" />}
      {isGranted && !calendars.length && (
        <SettingsRow icon="📅" label="V telefonu nejsou žádné kalendáře" />
      )}
      {calendars.map((calendar) => {
        const { total = 0, inRange = 0 } = counts?.[calendar.id] ?? {};
        return (
          <SwitchRow
            key={calendar.id}
            icon={<CalendarMark calendar={calendar} />}
            label={calendarTitle(calendar)}
            hint={counts && `Událostí celkem ${total} · letos ${inRange}`}
            switchLabel={`Zobrazovat ${calendar.title || "kalendář"}`}
            on={calendar.isVisible}
            disabled={settings.busy}
            onToggle={(shown) => settings.setVisibility(calendar.id, shown)}
          />
        );
      })}
      {(permission === "prompt" || permission === "prompt-with-rationale") && (
        <SettingsRow
          icon="📅"
          iconClass="sky"
          label="Povolit čtení kalendářů"
          arrow
          onClick={settings.requestPermission}
        />
      )}
      {(permission === "denied" || permission === "prompt-with-rationale") && (
        <SettingsRow
          icon="⚙️"
          label="Otevřít nastavení systému"
          hint="Přístup ke kalendářům je vypnutý. V nastavení telefonu ho můžeš povolit."
          arrow
          onClick={settings.openSettings}
        />
      )}
      {error && (
        <SettingsRow icon="⚠️" label="Kalendáře se nepodařilo načíst nebo uložit výběr." danger />
      )}
    </SettingsGroup>
  );
}

/** Which calendars are uploaded for the web. */
export function WebConsentGroup({ settings }: GroupProps) {
  const { calendars, webConsent, waiting, setWebConsent } = settings;
  const title = "Ukázat i na počítači";

  async function turnOn(calendar: PhoneCalendar): Promise<void> {
    const text = `Události z kalendáře „${calendarTitle(calendar)}“ (název, začátek, konec, celý den, opakování, místo a poznámka) za poslední měsíc a příští rok se budou ukládat na server Zelvio, abys je viděl, upravil i přidal na počítači na ${buildConfig.WEB_HOST}. Účastníky neposíláme. Vypnutím se ze serveru hned smažou.`;
    if (await askToConfirm({ title, text })) await setWebConsent(calendar.id, true);
  }

  async function turnOff(calendar: PhoneCalendar): Promise<void> {
    const text = `Na kalendář „${calendarTitle(calendar)}“ čekají události nebo úpravy z počítače. Povol Zelvio zápis do kalendáře telefonu, ať se zapíšou — teprve pak jde volba vypnout, jinak by se ztratily.`;
    if ((await setWebConsent(calendar.id, false)) === false) showAlert({ title, text });
  }

  return (
    <SettingsGroup>
      {calendars.map((calendar) => (
        <SwitchRow
          key={calendar.id}
          icon={<CalendarMark calendar={calendar}>💻</CalendarMark>}
          label={`${calendarTitle(calendar)} na počítači`}
          hint={webConsent[calendar.id] ? "Ukládá se na server" : "Jen v telefonu"}
          switchLabel={`Ukázat ${calendar.title || "kalendář"} i na počítači`}
          on={Boolean(webConsent[calendar.id])}
          disabled={settings.busy}
          onToggle={(on) => (on ? turnOn(calendar) : turnOff(calendar))}
        />
      ))}
      {waiting > 0 && (
        <SettingsRow
          icon="✏️"
          iconClass="peach"
          label={`Úpravy z počítače čekají na zápis (${waiting})`}
          hint="Povol Zelvio zápis do kalendáře telefonu."
          arrow
          onClick={settings.allowWrite}
        />
      )}
    </SettingsGroup>
  );
}

/** Which calendar takes new events. */
export function DefaultCalendarGroup({ settings }: GroupProps) {
  const writable = settings.calendars.filter(isWritable);
  const chosen = pickDefaultCalendar(writable);
  if (!chosen) return null;
  return (
    <>
      <SettingsGroup title="Přidávání událostí">
        {writable.map((calendar) => (
          <SettingsRow
            key={calendar.id}
            icon={<CalendarMark calendar={calendar} />}
            label={calendarTitle(calendar)}
            hint={calendar === chosen && "Sem se ukládají nové události"}
            control={
              calendar === chosen && (
                <Check className="calendar-chosen" role="img" aria-label="Vybráno" />
              )
            }
            onClick={() => settings.setDefaultCalendar(calendar.id)}
          />
        ))}
      </SettingsGroup>
      <SettingsNote>
        Do vybraného kalendáře se uloží nová událost, kterou založíš v telefonu. V okně nové
        události ho můžeš pořád změnit.
      </SettingsNote>
    </>
  );
}
