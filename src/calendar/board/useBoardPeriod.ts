import { useAtom, useSetAtom } from "jotai";
import { atomWithLazy } from "jotai/utils";
import { useCallback, useState } from "react";
import { appStore } from "../../state/appState";
import { prefsAtom } from "../../state/prefs";
import { isSameDay, startOfDay, startOfMonth, startOfWeek } from "../../utils/calendarDays";
import { type CalendarViewId, calendarViewOf, stepPeriod } from "./calendarViews";

/** This tab's view. Other tabs change the stored one, which only a new tab starts with. */
const viewAtom = atomWithLazy(() => calendarViewOf(appStore.get(prefsAtom).calendarView));

/** The view that the board shows, and its current date. */
export function useBoardPeriod() {
  const [view, setView] = useAtom(viewAtom);
  const setPrefs = useSetAtom(prefsAtom);
  /** The day that the user last jumped to, scrolled to or tapped. */
  const [focus, setFocus] = useState(() => startOfDay());
  /** The month that the month view shows most of. */
  const [month, setMonth] = useState(() => startOfMonth(focus));
  /** Only this moves the views; `by` is the direction of a step. */
  const [jump, setJump] = useState({ date: focus, seq: 0, by: 0 });

  /** Scrolling within the focus's own week leaves it on its day. */
  const followWeek = useCallback(
    (day: Date) =>
      setFocus((last) => (isSameDay(startOfWeek(last), startOfWeek(day)) ? last : day)),
    [],
  );
  const jumpTo = useCallback((day: Date, by = 0) => {
    setFocus(day);
    setMonth(startOfMonth(day));
    setJump(({ seq }) => ({ date: new Date(day), seq: seq + 1, by }));
  }, []);
  const show = useCallback(
    (calendarView: CalendarViewId, day: Date) => {
      jumpTo(day);
      setView(calendarView);
      setPrefs({ calendarView });
    },
    [jumpTo, setView, setPrefs],
  );

  /** The date in the navigation bar's label; previous and next step from it. */
  const labelDate = view === "month" ? month : focus;
  const step = (by: number) => view !== "list" && jumpTo(stepPeriod(view, labelDate, by), by);

  return {
    view,
    focus,
    month,
    jump,
    labelDate,
    setFocus,
    followWeek,
    setMonth,
    jumpTo,
    show,
    step,
  };
}
