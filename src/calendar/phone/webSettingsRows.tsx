import { CalendarArrowUp } from "lucide-react";
import { useEffect, useState } from "react";
import {
  SettingsButton,
  SettingsField,
  type SettingsSectionProps,
  SettingsSelect,
} from "../../shell/ds/settingsBlocks";
import { showToast } from "../../state/toast";
import { ApiError, serverErrorMessage } from "../../sync/apiErrors";
import {
  getDeviceCalendarEvents,
  type ServerDeviceCalendar,
} from "../../sync/calls/deviceCalendars";
import { formatDayMonth, formatShortTime } from "../../utils/czechFormats";
import { calendarTitle, type PhoneCalendar } from "./calendars";
import { deviceEventEditor } from "./eventEditor";
import { formatEventCount, moveTexts, useMoveCalendarTasks } from "./moveTasks";

/** Null while loading; a failure counts as no calendars. */
function useCalendars<Calendar>(load: () => Promise<Calendar[]>): Calendar[] | null {
  const [calendars, setCalendars] = useState<Calendar[] | null>(null);
  useEffect(() => {
    load().then(setCalendars, () => setCalendars([]));
  }, [load]);
  return calendars;
}

const uploadedCalendars = async () => (await getDeviceCalendarEvents()).calendars;

function statusText(calendars: readonly ServerDeviceCalendar[] | null): string {
  if (!calendars) return "Načítám…";
  if (!calendars.length) {
    return "Telefon zatím nic neposílá. V aplikaci v telefonu zapni Nastavení → Kalendáře z telefonu → „na počítači“.";
  }
  const latest = Math.max(...calendars.map(({ syncedAt }) => Date.parse(syncedAt)));
  const when = `${formatDayMonth(latest, true)} ${formatShortTime(latest)}`;
  return `${calendars.map(calendarTitle).join(", ")} · z telefonu naposledy ${when}`;
}

export function PhoneCalendarsStatusRow() {
  return (
    <SettingsField
      label="Kalendáře z telefonu"
      desc={statusText(useCalendars(uploadedCalendars))}
      info="Události z vybraných kalendářů telefonu uvidíš v kalendáři, upravíš, smažeš i přidáš novou. Do telefonu se změna zapíše, až v něm otevřeš Zelvio."
    />
  );
}

function moveDescription(count: number, calendars: readonly PhoneCalendar[] | null): string {
  if (!count || calendars?.length) return moveTexts.offer(count);
  return calendars
    ? "Nejdřív v telefonu zapni u kalendáře volbu „na počítači“ (Nastavení → Kalendáře z telefonu)."
    : "Načítám kalendáře…";
}

export function MoveCalendarTasksRow({ ask }: SettingsSectionProps) {
  const { count, isMoving, move } = useMoveCalendarTasks();
  const calendars = useCalendars(deviceEventEditor().writableCalendars);
  const [chosenId, setChosenId] = useState("");
  const chosen = calendars?.find(({ id }) => id === chosenId) ?? calendars?.[0];

  async function moveTo(calendar: PhoneCalendar): Promise<void> {
    try {
      const moved = await move(calendar.id);
      showToast(
        moved < count
          ? moveTexts.partly(moved, count)
          : `Do kalendáře „${calendarTitle(calendar)}“ čeká na zápis ${formatEventCount(moved)}`,
      );
    } catch (error) {
      showToast((error instanceof ApiError && serverErrorMessage(error.body)) || moveTexts.failed);
    }
  }

  const askToMove = (calendar: PhoneCalendar) =>
    ask({
      title: moveTexts.title,
      text: `${moveTexts.confirmation(count, calendarTitle(calendar))} Do telefonu se zapíšou, až v něm otevřeš Zelvio. ${moveTexts.consequences}`,
      ok: "Přesunout",
      icon: <CalendarArrowUp />,
      tone: "neutral",
      onOk: () => moveTo(calendar),
    });

  return (
    <SettingsField
      label={moveTexts.label}
      desc={moveDescription(count, calendars)}
      info="Úkoly zadané přímo v kalendáři Zelvio se zapíšou jako události do vybraného kalendáře v telefonu a z Zelvio se smažou."
    >
      {count > 0 && calendars && chosen && (
        <>
          <SettingsSelect
            label="Kalendář v telefonu"
            options={calendars.map((each) => ({ value: each.id, label: calendarTitle(each) }))}
            value={chosen.id}
            onChange={setChosenId}
          />
          <SettingsButton disabled={isMoving} onClick={() => askToMove(chosen)}>
            {isMoving ? "Přesouvám…" : "Přesunout"}
          </SettingsButton>
        </>
      )}
    </SettingsField>
  );
}
