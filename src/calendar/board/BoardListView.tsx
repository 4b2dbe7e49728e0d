/*
 * Shows entries as an agenda: agendaDays groups them into days, a DaySection draws each day, and a
 * BoardListRow fits each entry into an EntryRow. The list opens at the anchor day and is put back
 * there as days change, until the scroll handler notes that the user has moved away. Sections swap
 * between full rows and a placeholder as watchNearness reports on them, which keeps a long agenda
 * light.
 */
import { memo, useEffect, useMemo, useRef, useState } from "react";
import { isCycleEntry } from "../../cycle/cycleEntries";
import type { CalendarEntry } from "../../lists/dates/calendarEntry";
import { watchNearness } from "../../lists/rows/nearPage";
import { RowLead } from "../../lists/rows/rowParts";
import { EmptyState } from "../../shell/controls/EmptyState";
import { displayQty } from "../../state/quantities";
import { useSettings } from "../../state/useSettings";
import { capitalize } from "../../utils/capitalize";
import { formatLongWeekdayDate, formatTime } from "../../utils/czechFormats";
import { toLocalDateInput } from "../../utils/localTime";
import { agendaDays } from "../entries/dayMap";
import { entryKey } from "../entries/entryKinds";
import { useStartOffset } from "./useStartOffset";
import "./BoardListView.css";
import { entryListText } from "./displayRules";
import { type EntryActions, EntryRow } from "./EntryRow";

interface RowOptions {
  showListName: boolean;
  actions: EntryActions;
}

interface BoardListViewProps extends RowOptions {
  /** The list opens at the first day from this one on; without it at its top. */
  anchor: Date | null;
  entries: readonly CalendarEntry[];
  today: string;
  emptyTitle: string;
  emptyHint: string;
}

/** Enough days to fill a screen before anything is measured. */
const daysRenderedAtOnce = 8;

export const BoardListView = memo(function BoardListView(props: BoardListViewProps) {
  const { anchor, entries, today, emptyTitle, emptyHint, showListName, actions } = props;
  const { joinedItems } = useSettings().prefs;
  const days = useMemo(() => agendaDays(entries), [entries]);
  const anchorKey = toLocalDateInput(anchor);
  // Keys are compared as text, which relies on day keys sorting in date order. When every day lies
  // before the anchor, the last day is taken instead; with no days the index becomes -1 and
  // anchorOffset falls back to 0.
  const firstAhead = days.findIndex(({ key }) => key >= anchorKey);
  const anchorIndex = firstAhead < 0 ? days.length - 1 : firstAhead;
  // Near the end of the list the window reaches back so that it still holds eight days. With 20
  // days and the anchor at index 17, rendering starts at 12; with fewer than eight days the value
  // is negative and all of them render.
  const firstRendered = Math.min(anchorIndex, days.length - daysRenderedAtOnce);

  const scroller = useRef<HTMLDivElement>(null);
  // Kept in a ref because scroll events update it without needing a render. Once userScrolled is
  // true it stays so for the life of this mount.
  const placed = useRef({ offset: 0, userScrolled: false });
  // Relies on the day sections being the scroller's first children, one per day in the same order.
  // It is measured on each call because days above the anchor change height as they swap with
  // their placeholders.
  const anchorOffset = () =>
    (scroller.current?.children[anchorIndex] as HTMLElement | undefined)?.offsetTop ?? 0;

  // Phone events arrive late and many lie above the anchor, so it is held until the user scrolls.
  useStartOffset(
    scroller,
    (body) => {
      if (placed.current.userScrolled) return;
      body.scrollTop = anchorOffset();
      // Read back rather than copied from anchorOffset, since the browser limits scrollTop to the
      // scrollable range. The scroll event that follows must match this value, or it could pass
      // for the user's own scroll.
      placed.current.offset = body.scrollTop;
    },
    days,
  );

  return (
    <div
      ref={scroller}
      className="cal-body cal-list"
      onScroll={({ currentTarget: { scrollTop } }) => {
        // The browser's scroll anchoring moves the offset too, but keeps the anchor day on top.
        placed.current.userScrolled ||=
          scrollTop !== placed.current.offset && Math.abs(scrollTop - anchorOffset()) > 2;
      }}
    >
      {days.map(({ key, date, items }, index) => (
        <DaySection
          key={key}
          {...{ date, items, showListName, actions }}
          joined={joinedItems}
          isToday={key === today}
          startsNear={index >= firstRendered && index < anchorIndex + daysRenderedAtOnce}
        />
      ))}
      {days.length === 0 && <EmptyState emoji="📅" title={emptyTitle} hint={emptyHint} />}
    </div>
  );
});

interface DaySectionProps extends RowOptions {
  date: Date;
  items: readonly CalendarEntry[];
  joined: boolean;
  isToday: boolean;
  startsNear: boolean;
}

/** Virtualised: far from the viewport a day renders only a placeholder of its height. */
function DaySection({ date, items, joined, isToday, startsNear, ...row }: DaySectionProps) {
  const section = useRef<HTMLElement>(null);
  // startsNear counts only at mount; afterwards the watcher alone decides.
  const [near, setNear] = useState(startsNear);
  const [height, setHeight] = useState<number>();
  // Runs once per mount, although the section switches between two forms. Both forms return a
  // section in the same place, so React keeps the DOM node and the watcher stays attached to it.
  useEffect(() => {
    const element = section.current;
    if (!element) return;
    return watchNearness(element, (isNear, measured) => {
      // A day that holds the focus stays rendered, because removing the focused button would lose
      // the keyboard position.
      if (!isNear && element.contains(document.activeElement)) return;
      // An empty section is already the placeholder, so its height is stored only while real rows
      // are in it.
      if (!isNear && element.firstChild) setHeight(measured);
      setNear(isNear);
    });
  }, []);

  if (!near) {
    // Stands in until a height has been measured. Three joined rows count as the title plus three
    // times --row-min; separate rows each add the gap of --space-2.
    const rowHeight = joined ? "var(--row-min)" : "(var(--row-min) + var(--space-2))";
    const estimate = `calc(var(--day-title-height) + ${rowHeight} * ${items.length})`;
    return <section ref={section} style={{ height: height ?? estimate }} />;
  }
  return (
    <section ref={section}>
      <h2 className={isToday ? "cal-list__day is-today" : "cal-list__day"}>
        {capitalize(formatLongWeekdayDate(date))}
      </h2>
      <ul className={joined ? "cal-rows pane" : "cal-rows"}>
        {items.map((entry) => (
          <BoardListRow key={entryKey(entry)} entry={entry} {...row} />
        ))}
      </ul>
    </section>
  );
}

function BoardListRow({ entry, showListName, actions }: RowOptions & { entry: CalendarEntry }) {
  const isCycle = isCycleEntry(entry);
  const qty = displayQty(entry.qty);
  const time = !isCycle && formatTime(entry.occurAt);
  const list = showListName && entryListText(entry);
  return (
    <EntryRow
      entry={entry}
      tinted
      lead={<RowLead item={entry} icon={isCycle ? entry.listEmoji : undefined} />}
      label={entry.name}
      meta={
        (qty || time || list) && (
          <>
            {qty && <span className="qty">{qty}</span>}
            {time && (
              <span role="img" aria-label={`Čas ${time}`}>
                📅 {time}
              </span>
            )}
            {list && <span className="cal-list-name">{list}</span>}
          </>
        )
      }
      onPress={() => actions.open(entry)}
      onShowInList={actions.showInList}
    />
  );
}
