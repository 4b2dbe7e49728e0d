import type { KeyboardEvent, RefObject } from "react";

interface RowKeys {
  /** Returns whether the item is now ticked. */
  onTick: (itemId: string) => boolean;
  /** Returns whether the item was removed. */
  onRemove: ((itemId: string) => boolean) | undefined;
}

/**
 * Keyboard navigation. Arrows move between the quick-add field and the rows. Space ticks a row and
 * focuses the next open one, or the field after the last. Delete removes the row.
 */
export function useRowKeys(page: RefObject<HTMLElement | null>, { onTick, onRemove }: RowKeys) {
  return (event: KeyboardEvent) => {
    const { target, key, ctrlKey, metaKey, altKey, shiftKey } = event;
    const stops = [...(page.current?.querySelectorAll<HTMLElement>("[data-row-stop]") ?? [])];
    const place = target instanceof HTMLElement ? stops.indexOf(target) : -1;
    if (place < 0 || ctrlKey || metaKey || altKey || shiftKey) return;
    const after = stops.slice(place + 1);
    const before = stops.slice(0, place).reverse();
    const itemId = stops[place]?.dataset.rowStop;

    if (key === "ArrowDown") after[0]?.focus();
    else if (key === "ArrowUp") before[0]?.focus();
    else if (itemId && key === " ") {
      if (!event.repeat && onTick(itemId)) {
        ([...after, ...before].find(isOpenRow) ?? stops.find(isField))?.focus();
      }
    } else if (itemId && key === "Delete") {
      // Held down, it would go on with the next rows, and the toast restores only the last one.
      if (!event.repeat && onRemove?.(itemId)) (after[0] ?? before[0])?.focus();
    } else return;
    event.preventDefault();
  };
}

const isField = (stop: HTMLElement) => stop.dataset.rowStop === "";
const isOpenRow = (stop: HTMLElement) => !isField(stop) && !stop.closest(".ds-row--done");
