import { useSetAtom } from "jotai";
import { useCallback, useEffect, useRef } from "react";
import { celebrationAtom } from "../../state/desktopRequests";
import { isListComplete } from "../../state/listModel/listTotals";
import type { ShoppingList } from "../../state/types";
import { useSettings } from "../../state/useSettings";

/** A list completed within this time of a local tick counts as completed by that tick. */
const celebrationWindowMs = 2000;

/** Celebrates when a tick on this page finishes the list. Call the returned function with each tick. */
export function useCelebration(list: ShoppingList) {
  const { prefs } = useSettings();
  const celebrate = useSetAtom(celebrationAtom);
  const checkedAt = useRef(0);
  const last = useRef<{ listId: string; done: boolean } | null>(null);

  const { id: listId, name } = list;
  const done = isListComplete(list, prefs);
  useEffect(() => {
    const before = last.current;
    last.current = { listId, done };
    const now = Date.now();
    const justFinished = done && before?.listId === listId && !before.done;
    if (!justFinished || now - checkedAt.current > celebrationWindowMs) return;
    celebrate({
      title: "Hotovo! Všechno nakoupeno",
      text: `Košík ${name} je kompletně odškrtaný.`,
      at: now,
    });
  }, [listId, name, done, celebrate]);

  return useCallback(() => {
    checkedAt.current = Date.now();
  }, []);
}
