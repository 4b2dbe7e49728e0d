import { resolveScrollAnchor, type ScrollAnchor } from "./scrollAnchor";

/** How long after a restore the layout may still shift. */
const restoreSettleMs = 80;
/** How long to wait for the anchored row to be rendered. */
const anchorWaitMs = 1000;

export interface ScrollPosition {
  offset: number;
  anchor?: ScrollAnchor;
}

/**
 * A page's scroll container: its calendar board, else its content. A board marked `data-own-scroll`
 * positions itself.
 */
export function scrollContainer(page: Element): Element | null {
  return (
    page.querySelector(".cal-body:not([data-own-scroll])") ??
    page.querySelector(".page-content, .ds-page__body")
  );
}

export function canScrollTo({ scrollHeight, clientHeight }: Element, offset: number): boolean {
  return scrollHeight - clientHeight >= offset - 1;
}

/**
 * Restores a scroll position as soon as the content is tall enough. Any user input cancels it, and
 * so does the returned function.
 */
export function restoreScroll(
  page: Element,
  { offset, anchor = [] }: ScrollPosition,
  onEnd: () => void,
): () => void {
  const touched = new AbortController();
  let settled: ReturnType<typeof setTimeout> | undefined;

  const attempt = () => {
    const container = scrollContainer(page);
    if (!container) return;
    for (const element of [container, ...container.children]) sizes.observe(element);
    const path = resolveScrollAnchor(container, anchor);
    const isTallEnough = canScrollTo(container, offset);
    if (!isTallEnough && path.length === 0) return;
    container.scrollTop = offset;
    const edge = container.getBoundingClientRect().top;
    for (const { element, top } of path) {
      container.scrollTop += element.getBoundingClientRect().top - edge - top;
    }
    const isComplete = path.length === anchor.length;
    clearTimeout(settled);
    if (isComplete || isTallEnough)
      settled = setTimeout(end, isComplete ? restoreSettleMs : anchorWaitMs);
  };
  const end = () => {
    if (touched.signal.aborted) return;
    touched.abort();
    clearTimeout(settled);
    nodes.disconnect();
    sizes.disconnect();
    onEnd();
  };

  const nodes = new MutationObserver(attempt);
  const sizes = new ResizeObserver(attempt);
  nodes.observe(page, { childList: true, subtree: true });
  for (const type of ["pointerdown", "wheel", "keydown"]) {
    addEventListener(type, end, { capture: true, passive: true, signal: touched.signal });
  }
  attempt();
  return end;
}
