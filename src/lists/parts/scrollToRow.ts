import type { RefObject } from "react";
import { forgetPageScroll } from "../../shell/scrollMemory/scrollMemory";

/** Brings an item into view as soon as its row is drawn. Gives the function that ends the wait. */
export function scrollToRow(page: RefObject<HTMLElement | null>, itemId: string): () => void {
  const selector = `[data-item-id="${CSS.escape(itemId)}"]`;
  let framesLeft = 42;
  let framesToSettle = 1;
  let frame = requestAnimationFrame(function look() {
    framesLeft--;
    const content = page.current;
    const item = content?.querySelector(selector);
    const row = item?.closest("li") ?? item;
    if (content && row) {
      if (leapTowards(row, content)) framesToSettle = 3;
      else if (--framesToSettle < 0) {
        forgetPageScroll(row);
        row.scrollIntoView({ block: "center", behavior: "smooth" });
        return;
      }
    }
    if (framesLeft > 0) frame = requestAnimationFrame(look);
  });
  return () => cancelAnimationFrame(frame);
}

/**
 * Skips a long way until the row lies at the edge of the screen: rows around it are drawn there, and
 * its place changes with their heights.
 */
function leapTowards(row: Element, content: HTMLElement): boolean {
  const way = row.getBoundingClientRect().top - content.getBoundingClientRect().top;
  const screen = content.clientHeight;
  if (Math.abs(way) <= 2 * screen) return false;
  content.scrollTop += way > 0 ? way - screen : way;
  return true;
}
