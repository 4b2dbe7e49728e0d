import { useAtomValue } from "jotai";
import { useMemo } from "react";
import { isCycleShadeOnly } from "../../cycle/cycleEntries";
import { useMenstrualCycle } from "../../cycle/useMenstrualCycle";
import {
  allCalendarEntries,
  listCalendarEntries,
  sortByStart,
  visibleCalendarEntries,
} from "../../lists/dates/calendarEntry";
import { useList } from "../../lists/useLists";
import { basketListAtom, listsAtom } from "../../state/listModel/listAtoms";
import { useSettings } from "../../state/useSettings";
import { addDays, startOfDay } from "../../utils/calendarDays";
import { useDeviceCalendarEvents } from "../phone/useDeviceCalendarEvents";
import { calendarDayMap } from "./dayMap";

const cycleWindowDays = 400;

/** The rows of the calendar of one list, or without an id of all lists and the phone. */
export function useCalendarEntries(listId: string | null = null) {
  const list = useList(listId);
  const lists = useAtomValue(listsAtom);
  const basket = useAtomValue(basketListAtom);
  const { calendarDoneTasks } = useSettings().prefs;
  const { getCalendarItems } = useMenstrualCycle();

  const listRows = useMemo(() => {
    const rows = listId ? listCalendarEntries(list) : allCalendarEntries(lists, basket);
    return visibleCalendarEntries(rows, calendarDoneTasks);
  }, [listId, list, lists, basket, calendarDoneTasks]);

  const cycleRows = useMemo(() => {
    const today = startOfDay();
    return getCalendarItems(addDays(today, -cycleWindowDays), addDays(today, cycleWindowDays));
  }, [getCalendarItems]);

  const phoneRows = useDeviceCalendarEvents(!listId).items;

  return useMemo(
    () => ({
      list,
      entries: [...listRows, ...cycleRows, ...phoneRows],
      counts: { list: listRows.length, cycle: cycleRows.length, phone: phoneRows.length },
    }),
    [list, listRows, cycleRows, phoneRows],
  );
}

/** The same rows by day, and as one list sorted by start. */
export function useCalendarData(listId: string | null = null) {
  const { list, entries } = useCalendarEntries(listId);
  return useMemo(
    () => ({
      list,
      byDay: calendarDayMap(entries),
      events: sortByStart(entries.filter((entry) => !isCycleShadeOnly(entry))),
    }),
    [list, entries],
  );
}
