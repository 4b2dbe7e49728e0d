import type { RefObject } from "react";
import { forgetPageScroll } from "../../shell/scrollMemory/scrollMemory";

/** Scrolls to an item as soon as its row is rendered. Returns a function that cancels the wait. */
export function scrollToRow(page: RefObject<HTMLElement | null>, itemId: string): () => void {
  const selector = `[data-item-id="${CSS.escape(itemId)}"]`;
  let framesLeft = 42;
  let framesToSettle = 1;
  const ended = new AbortController();
  let frame = requestAnimationFrame(function poll() {
    framesLeft--;
    const content = page.current;
    const item = content?.querySelector(selector);
    const row = item?.closest("li") ?? item;
    if (content && row) {
      if (jumpNear(row, content)) framesToSettle = 3;
      else if (--framesToSettle < 0) {
        forgetPageScroll(row);
        scrollToCenter(row, content, ended);
        return;
      }
    }
    if (framesLeft > 0) frame = requestAnimationFrame(poll);
  });
  return () => {
    cancelAnimationFrame(frame);
    ended.abort();
  };
}

/**
 * Scrolls twice, because rows that render above this one during a smooth scroll push it away: scroll
 * anchoring doesn't move the scroll's target. Any user input cancels the second time.
 */
function scrollToCenter(row: Element, content: Element, ended: AbortController): void {
  const scroll = () => row.scrollIntoView({ block: "center", behavior: "smooth" });
  const { signal } = ended;
  content.addEventListener("scrollend", scroll, { once: true, signal });
  for (const type of ["pointerdown", "wheel", "keydown"]) {
    addEventListener(type, () => ended.abort(), { capture: true, passive: true, signal });
  }
  scroll();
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
