/** How long after a restore the page may still move by itself. */
const restoreSettleMs = 80;

/**
 * What scrolls in a page: the board of a calendar, else the page's whole content. A board marked
 * `data-own-scroll` always positions itself.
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
 * Scrolls a page to where it was as soon as its content is tall enough, unless the user touches
 * anything before. Gives the function that ends the attempt.
 */
export function restoreScroll(page: Element, offset: number, onEnd: () => void): () => void {
  const touched = new AbortController();
  let settled: ReturnType<typeof setTimeout> | undefined;

  const attempt = () => {
    const container = scrollContainer(page);
    if (!container) return;
    for (const element of [container, ...container.children]) sizes.observe(element);
    if (!canScrollTo(container, offset)) return;
    container.scrollTop = offset;
    settled ??= setTimeout(end, restoreSettleMs);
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
