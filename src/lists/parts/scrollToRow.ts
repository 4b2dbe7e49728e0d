import type { RefObject } from "react";
import { forgetPageScroll } from "../../shell/scrollMemory/scrollMemory";

/** Scrolls to an item as soon as its row is rendered. Returns a function that cancels the wait. */
export function scrollToRow(page: RefObject<HTMLElement | null>, itemId: string): () => void {
  const selector = `[data-item-id="${CSS.escape(itemId)}"]`;
  let framesLeft = 42;
  let framesToSettle = 1;
  let frame = requestAnimationFrame(function poll() {
    framesLeft--;
    const content = page.current;
    const item = content?.querySelector(selector);
    const row = item?.closest("li") ?? item;
    if (content && row) {
      if (jumpNear(row, content)) framesToSettle = 3;
      else if (--framesToSettle < 0) {
        forgetPageScroll(row);
        row.scrollIntoView({ block: "center", behavior: "smooth" });
        return;
      }
    }
    if (framesLeft > 0) frame = requestAnimationFrame(poll);
  });
  return () => cancelAnimationFrame(frame);
}

/**
 * Jumps a distant row to the edge of the viewport first: the virtualised rows around it render
 * there, and their real heights shift its position.
 */
function jumpNear(row: Element, content: HTMLElement): boolean {
  const distance = row.getBoundingClientRect().top - content.getBoundingClientRect().top;
  const screen = content.clientHeight;
  if (Math.abs(distance) <= 2 * screen) return false;
  content.scrollTop += distance > 0 ? distance - screen : distance;
  return true;
}
