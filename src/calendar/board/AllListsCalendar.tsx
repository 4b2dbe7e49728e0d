/*
 * Passes the entries of useCalendarEntries to a CalendarBoard without a listId, which makes it the
 * board across lists, and uses the counts for the header's subtitle. While canTrack holds, the
 * empty hint also says where to switch the cycle on.
 */
import { useMenstrualCycle } from "../../cycle/useMenstrualCycle";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useCalendarEntries } from "../entries/useCalendarEntries";
import { CalendarBoard } from "./CalendarBoard";
import { calendarSubtitle } from "./calendarSubtitle";

/** The header and the board of the calendar page. */
export function AllListsCalendar({ emptyHint }: { emptyHint: string }) {
  const { entries, counts } = useCalendarEntries();
  const { canTrack } = useMenstrualCycle();
  return (
    <>
      <SubHeader title="Kalendář" subtitle={calendarSubtitle(counts)} />
      <CalendarBoard
        entries={entries}
        emptyTitle="Zatím nic v kalendáři"
        emptyHint={
          canTrack ? `${emptyHint} Cyklus zapneš v Profil → Menstruační cyklus.` : emptyHint
        }
      />
    </>
  );
}
