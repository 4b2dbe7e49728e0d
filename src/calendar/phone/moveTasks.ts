/*
 * Moves dated tasks from the app's own calendar lists into a phone calendar. One filter decides
 * which tasks qualify, both for the offered count and again right before each move. Events are
 * created through the event editor, so on the phone they are written to the device and on the web
 * they are queued. Tasks go one at a time, each removed only after its event was accepted, so a
 * failure leaves the rest in place.
 */
import { useAtomValue } from "jotai";
import { useMemo, useState } from "react";
import { occurRangeFromItem } from "../../lists/dates/occurRange";
import { listOperations } from "../../lists/listOperations";
import { appStore } from "../../state/appState";
import { calendarSource } from "../../state/listConstants";
import { listsAtom } from "../../state/listModel/listAtoms";
import type { ListItem, ShoppingList } from "../../state/types";
import { counted } from "../../utils/counted";
import { toDate } from "../../utils/toDate";
import { deviceEventEditor, type EventValues } from "./eventEditor";
import {
  maxEventDescriptionLength,
  maxEventLocationLength,
  maxEventTitleLength,
  rangeToDeviceEvent,
} from "./eventFields";

/**
 * The list's id travels along because finding and removing the task later needs both ids.
 */
type CalendarTask = ListItem & { listId: string };

/** The tasks typed into the app's calendar. One with sub-items stays: an event couldn't hold them. */
export function calendarTasksToMove(lists: readonly ShoppingList[]): CalendarTask[] {
  return lists
    .filter((list) => list.source === calendarSource)
    .filter((list) => !list.sharedBy && !list.locked && !list.deletedAt)
    .flatMap((list) => {
      // Removed items go first, so a task whose sub-items were all removed counts as plain again.
      const live = list.items.filter((item) => !item.removedAt);
      const parentIds = new Set(live.map((item) => item.parentId));
      return live
        .filter((item) => !item.parentId && !parentIds.has(item.id) && toDate(item.occurAt))
        .map((item) => ({ ...item, listId: list.id }));
    });
}

/**
 * Null when the task yields no range. Texts are trimmed before they are cut, so surrounding spaces
 * use up none of the limit.
 */
function taskToDeviceEvent(task: ListItem): EventValues | null {
  const range = occurRangeFromItem(task);
  return (
    range && {
      title: (task.name.trim() || "Úkol").slice(0, maxEventTitleLength),
      location: (task.addr ?? "").trim().slice(0, maxEventLocationLength),
      description: (task.notes ?? "").trim().slice(0, maxEventDescriptionLength),
      ...rangeToDeviceEvent(range),
    }
  );
}

/** Returns how many were moved. It stops at a failure, which it throws only when none was. */
export async function moveCalendarTasks(tasks: readonly CalendarTask[], calendarId: string) {
  let moved = 0;
  for (const { listId, id } of tasks) {
    // The task may have changed while the confirm dialog was open, or during the saves before it.
    const lists = appStore.get(listsAtom).filter((list) => list.id === listId);
    // Running the whole filter again skips a task that has since been removed, lost its date or
    // gained a sub-item. A skipped task isn't counted as moved.
    const task = calendarTasksToMove(lists).find((current) => current.id === id);
    const values = task && taskToDeviceEvent(task);
    if (!values) continue;
    try {
      await deviceEventEditor().createEvent(calendarId, values);
    } catch (error) {
      // Once something was moved, an exception would hide that from the caller, so the loop ends
      // and the count tells it instead.
      if (moved === 0) throw error;
      break;
    }
    // Has to follow the save: removed earlier, the task would be lost if the save failed.
    listOperations.removeItem(listId, id, { undoable: false });
    moved++;
  }
  return moved;
}

export function useMoveCalendarTasks() {
  const lists = useAtomValue(listsAtom);
  const tasks = useMemo(() => calendarTasksToMove(lists), [lists]);
  const [isMoving, setMoving] = useState(false);
  // Works on the tasks of the render it came from, which is fine as each is looked up again. A
  // failure still rejects, with `isMoving` reset either way.
  function move(calendarId: string): Promise<number> {
    setMoving(true);
    return moveCalendarTasks(tasks, calendarId).finally(() => setMoving(false));
  }
  return { count: tasks.length, isMoving, move };
}

/**
 * Czech needs three forms: 1 událost, 2 to 4 události, 5 and more událostí.
 */
export const formatEventCount = (count: number) =>
  counted(count, "událost", "události", "událostí");

/** Texts shared by the phone's page and the web's settings. */
export const moveTexts = {
  label: "Přesunout události do kalendáře telefonu",
  title: "Přesun událostí",
  failed: "Události se nepodařilo přesunout. Zůstaly v Zelvio.",
  offer: (count: number) =>
    count
      ? `${formatEventCount(count)} zadaných přímo v kalendáři Zelvio`
      : "Žádné události zadané přímo v kalendáři Zelvio",
  confirmation: (count: number, calendar: string) =>
    `Přesunout ${formatEventCount(count)} z kalendáře Zelvio do kalendáře „${calendar}“ v telefonu?`,
  consequences:
    "Přenese se název, termín, místo a poznámka. Fotky, kategorie, množství, hodnocení, připomenutí, odpočítávání a barva v telefonu nebudou. Z Zelvio se úkoly smažou — vrátit je jde ze Smazaných položek košíku.",
  partly: (moved: number, count: number) =>
    `Přesunuto ${moved} z ${count}. Zbytek zůstal v Zelvio, zkus to znovu.`,
};
