/*
 * Holds the calendar together: useCalendarBoard supplies the period, marks, actions, picking and
 * sheets, and this component chooses one of five views and passes them on. The grid views share a
 * day map built from the entries, whereas the list works on the entries themselves and is the only
 * view that search narrows. Steps, swipes and jumps go through period, taps through actions, and
 * whichever sheet state is set opens its sheet over the board. While a placement is under way, the
 * copy bars appear around the view.
 */
import { useCallback, useMemo, useRef, useState } from "react";
import {
  type CalendarEntry,
  type CalendarSearchFilter,
  filterCalendarEntries,
} from "../../lists/dates/calendarEntry";
import { hapticTap } from "../../native/hapticTap";
import { forgetPageScroll } from "../../shell/scrollMemory/scrollMemory";
import { useSwipeStep } from "../../shell/useSwipeStep";
import { startOfDay } from "../../utils/calendarDays";
import { calendarDayMap, entriesOnDay } from "../entries/dayMap";
import { DeviceEventSheet } from "../phone/DeviceEventSheet";
import { useDeviceCalendarAccess } from "../phone/useDeviceCalendarAccess";
import { CalendarDaySheet } from "../sheets/CalendarDaySheet";
import { CalendarSearchSheet } from "../sheets/CalendarSearchSheet";
import { CalendarTaskSheet } from "../sheets/CalendarTaskSheet";
import { BoardDayView } from "./BoardDayView";
import { BoardListView } from "./BoardListView";
import { BoardMonthView } from "./BoardMonthView";
import { BoardWeekView } from "./BoardWeekView";
import { BoardYearView } from "./BoardYearView";
import { BoardNavBar, CopyInfo, CopyToolbar, PickingBar, SearchTools, ViewTabs } from "./boardBars";
import "./CalendarBoard.css";
import { useCalendarBoard } from "./useCalendarBoard";

interface CalendarBoardProps {
  entries: readonly CalendarEntry[];
  /** The list whose calendar this is. Without one, rows name their list and tasks go into month lists. */
  listId?: string | null;
  /**
   * Both texts reach only the list view, and only while no search is active; during a search
   * nothingFound replaces them.
   */
  emptyTitle: string;
  emptyHint: string;
}

const nothingFound = {
  emptyTitle: "Nic nenalezeno",
  emptyHint: "Zkus jiný text, hledání i v detailu nebo širší rozsah dnů.",
};

/** The calendar of the phone layout and the classic desktop. */
export function CalendarBoard({ entries, listId = null, ...emptyTexts }: CalendarBoardProps) {
  const { period, switchView, marks, actions, picking, sheets } = useCalendarBoard(listId);
  const { view, jump, show } = period;
  // While draft is set, the task sheet opens with its fields filled in. Its time wins over the
  // time of the tapped slot, unless it is missing or empty.
  const { draft, placement } = picking;
  const showListName = listId === null;
  // The phone calendar is offered only on the board across lists, and only with access allowed;
  // otherwise the task sheet receives no handler for it.
  const offersPhone = useDeviceCalendarAccess().allowed && listId === null;
  const root = useRef<HTMLDivElement>(null);

  // Null means no filter. The filter lives here and not in the list view, so it survives a switch
  // to another view and applies again on return, while the grids go on showing everything.
  const [search, setSearch] = useState<CalendarSearchFilter | null>(null);
  const [searchOpen, setSearchOpen] = useState(false);
  // Serves both applying and clearing from the sheet, so either one closes it.
  const applySearch = (filter: CalendarSearchFilter | null) => {
    setSearch(filter);
    setSearchOpen(false);
  };
  // A changed filter also changes the list view's key. That view then mounts anew, which resets
  // its scroll state, and with a search set it gets no anchor and opens at the top.
  const found = useMemo(
    () => (search ? filterCalendarEntries(entries, search) : entries),
    [entries, search],
  );

  const isList = view === "list";
  // The list view does not read the map, so in that view it is built from an empty array and costs
  // next to nothing. Otherwise it is rebuilt only when the entries change, which lets the memoized
  // views skip renders.
  const byDay = useMemo(() => calendarDayMap(isList ? [] : entries), [isList, entries]);
  // Needs a stable identity, because a new function on each render would defeat the memo on
  // BoardYearView.
  const showMonth = useCallback((month: Date) => show("month", month), [show]);
  // Attached only to the stage of the day, month and year views. The week view scrolls sideways
  // itself, so a swipe there must not also step the period.
  const swipe = useSwipeStep((by) => {
    hapticTap();
    period.step(by);
  });

  // date is the target of the last jump, not the period scrolled to. The month and week strips
  // count their indexes from it, so a date that followed the scrolling would shift the rows under
  // the user.
  const shared = { date: jump.date, byDay, marks, onSelect: actions.select };
  const picks = { count: picking.count, onPlace: picking.place, onCancel: picking.cancel };

  return (
    <div ref={root} className={placement ? "cal is-copying" : "cal"}>
      <div className="cal-head">
        <ViewTabs
          view={view}
          onChange={(next) => {
            if (root.current) forgetPageScroll(root.current);
            switchView(next);
          }}
        />
        {isList ? (
          <SearchTools
            search={search}
            onOpen={() => setSearchOpen(true)}
            onClear={() => setSearch(null)}
          />
        ) : (
          <BoardNavBar
            view={view}
            date={period.labelDate}
            onStep={period.step}
            onToday={() => period.jumpTo(startOfDay())}
          />
        )}
        {draft && <PickingBar name={draft.name} {...picks} />}
        {placement && <CopyInfo name={placement.name} count={picks.count} />}
      </div>

      {isList ? (
        <BoardListView
          key={JSON.stringify(search)}
          entries={found}
          anchor={search ? null : jump.date}
          today={marks.today}
          {...{ showListName, actions }}
          {...(search ? nothingFound : emptyTexts)}
        />
      ) : view === "week" ? (
        <BoardWeekView
          {...shared}
          entries={entries}
          focus={period.focus}
          onPeriodVisible={period.followWeek}
        />
      ) : (
        // Remounted on each jump, so the view slides in from the direction of the step.
        <div key={jump.seq} className="cal-stage" style={{ "--step": jump.by }} {...swipe}>
          {view === "day" && <BoardDayView {...shared} {...{ showListName, actions }} />}
          {view === "month" && (
            <BoardMonthView
              {...shared}
              month={period.month}
              onMonthVisible={period.setMonth}
              onPeriodVisible={period.followWeek}
            />
          )}
          {view === "year" && <BoardYearView {...shared} onSelectMonth={showMonth} />}
        </div>
      )}
      {placement && <CopyToolbar {...picks} />}

      {sheets.daySheet && (
        <CalendarDaySheet
          date={sheets.daySheet}
          tasks={entriesOnDay(entries, sheets.daySheet)}
          {...{ showListName, actions }}
          onAddTask={sheets.newTask}
          onClose={sheets.closeDay}
        />
      )}
      {sheets.taskSheet && (
        <CalendarTaskSheet
          dates={sheets.taskSheet.dates}
          initial={{ name: "", ...draft, time: draft?.time || sheets.taskSheet.time }}
          intoMonthList={listId === null}
          onClose={sheets.closeTask}
          onSubmit={sheets.submitTask}
          onMultiPick={sheets.startPicking}
          onPhoneCalendar={offersPhone ? sheets.draftPhoneEvent : undefined}
        />
      )}
      {sheets.phoneSheet && <DeviceEventSheet {...sheets.phoneSheet} onClose={sheets.closePhone} />}
      {searchOpen && (
        <CalendarSearchSheet
          value={search}
          onApply={applySearch}
          onClear={() => applySearch(null)}
          onClose={() => setSearchOpen(false)}
        />
      )}
    </div>
  );
}
