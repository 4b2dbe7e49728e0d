import { EmptyState } from "../shell/controls/EmptyState";
import { FactLine } from "../shell/controls/FactLine";
import { ChevronRightIcon } from "../shell/icons";
import { SubHeader } from "../shell/navigation/SubHeader";
import { navigation } from "../shell/navigation/useNavigation";
import { useNotificationPrefs } from "../state/notificationPrefs";
import "./ReminderCards.css";
import { occurrencesAround } from "./occurrences";
import { ReminderWarning } from "./ReminderWarning";
import { reminderIcon, reminderKindText, reminderScheduleText } from "./reminderTexts";
import type { ScheduledReminder } from "./scheduledReminders";

export function RemindersHeader() {
  const { isAllowed } = useNotificationPrefs();
  const openSettings = () => navigation.navigate("notificationSettings");
  return (
    <>
      <SubHeader
        title="Připomínky"
        subtitle="Termíny u košíků, receptů a položek"
        onBack={navigation.up}
      />
      {!isAllowed("reminder") && (
        <ReminderWarning fix={{ label: "Nastavení notifikací", run: openSettings }}>
          Připomínky máš vypnuté, takže se žádný termín neozve.
        </ReminderWarning>
      )}
    </>
  );
}

export function NoReminders() {
  return (
    <EmptyState
      emoji="⏰"
      title="Zatím žádný termín"
      hint="Termín nastavíš v úpravě košíku nebo receptu (tři tečky → Upravit), u položky v jejím detailu."
    />
  );
}

/** Leads to where the reminder is set. */
function open(reminder: ScheduledReminder): void {
  if (reminder.kind === "item") navigation.navigate("detail", { id: reminder.list.id });
  else if (reminder.kind === "recipe") navigation.navigate("recipeEdit", { id: reminder.id });
  else navigation.navigate("listEdit", { id: reminder.id });
}

export function ReminderName({ reminder }: { reminder: ScheduledReminder }) {
  return (
    <span className="reminder-name">
      <FactLine facts={[reminder.name, reminderKindText(reminder)]} />
    </span>
  );
}

interface ReminderCardsProps {
  reminders: readonly ScheduledReminder[];
  now: number;
  /** Reminders that the phone holds no notification for. */
  unscheduledIds?: readonly string[];
}

function factsOf(reminder: ScheduledReminder, now: number): string[] {
  const facts = reminderScheduleText(reminder).split(" · ");
  if (!occurrencesAround(reminder, now).coming.length) return facts;
  return [...facts, reminder.remindEnabled ? "upozorníme i pushem" : "upozorníme"];
}

export function ReminderCards({ reminders, now, unscheduledIds = [] }: ReminderCardsProps) {
  return (
    <ul className="reminder-cards">
      {reminders.map((reminder) => (
        <li key={`${reminder.kind}/${reminder.id}`}>
          <button
            type="button"
            className="pane reminder-card"
            data-past={Date.parse(reminder.remindAt) < now || undefined}
            onClick={() => open(reminder)}
          >
            <span className="set-icon" aria-hidden>
              {reminderIcon(reminder)}
            </span>
            <span className="set-text">
              <ReminderName reminder={reminder} />
              <span className="set-hint reminder-card__when">
                <FactLine breakBefore={2} facts={factsOf(reminder, now)} />
              </span>
            </span>
            <ChevronRightIcon className="set-arrow" />
          </button>
          {unscheduledIds.includes(reminder.id) && (
            <p className="reminder-card__note">
              Telefon tenhle termín naplánovaný nemá — ozve se jen v otevřené appce.
            </p>
          )}
        </li>
      ))}
    </ul>
  );
}
