import { Page } from "framework7-react";
import { useAtomValue } from "jotai";
import { isNativeApp } from "../../native/platform";
import { unscheduledAlarmIdsAtom } from "../../reminders/alarmAtoms";
import { AlarmDiagnostics } from "../../reminders/phone/AlarmDiagnostics";
import { NoReminders, ReminderCards, RemindersHeader } from "../../reminders/ReminderCards";
import { useScheduledReminders } from "../../reminders/useScheduledReminders";
import { useNow } from "../../shell/useNow";

export default function RemindersPage() {
  const reminders = useScheduledReminders();
  const unscheduledIds = useAtomValue(unscheduledAlarmIdsAtom);
  const now = useNow(60_000);
  return (
    <Page name="reminders">
      <RemindersHeader />
      {isNativeApp() && <AlarmDiagnostics />}
      {reminders.length === 0 ? (
        <NoReminders />
      ) : (
        <>
          <div className="section-title">
            <h2>Naplánované</h2>
          </div>
          <ReminderCards reminders={reminders} now={now} unscheduledIds={unscheduledIds} />
        </>
      )}
    </Page>
  );
}
