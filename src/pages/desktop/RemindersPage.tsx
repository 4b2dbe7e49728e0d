import { Page } from "framework7-react";
import {
  NoReminders,
  ReminderCards,
  ReminderName,
  RemindersHeader,
} from "../../reminders/ReminderCards";
import { reminderIcon, reminderScheduleText } from "../../reminders/reminderTexts";
import { useScheduledReminders } from "../../reminders/useScheduledReminders";
import { useNow } from "../../shell/useNow";
import "./RemindersPage.css";

export default function RemindersPage() {
  const reminders = useScheduledReminders();
  const now = useNow(60_000);
  const next = reminders.find(({ remindAt }) => Date.parse(remindAt) >= now);
  return (
    <Page name="reminders">
      <RemindersHeader />
      {next && (
        <section className="pane next-reminder">
          <h2>Nejbližší termín</h2>
          <p className="next-reminder__name">
            {reminderIcon(next)} <ReminderName reminder={next} />
          </p>
          <p>{reminderScheduleText(next)}</p>
        </section>
      )}
      {reminders.length === 0 ? (
        <NoReminders />
      ) : (
        <>
          <div className="section-title">
            <h2>Naplánované ({reminders.length})</h2>
          </div>
          <ReminderCards reminders={reminders} now={now} />
        </>
      )}
    </Page>
  );
}
