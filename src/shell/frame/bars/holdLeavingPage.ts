/** Longer than any page transition. */
const changeMs = 600;

/** Keeps the outgoing page from jumping when the top bar changes height for the next page. */
export function holdLeavingPage(bar: HTMLElement | null) {
  if (!bar) return;
  // Set by the observer's first call: reading it now would force an extra layout.
  let height: number | undefined;
  let hold: Animation | undefined;
  const observer = new ResizeObserver(() => {
    const before = height;
    height = bar.offsetHeight;
    if (before === undefined) return;
    const translate = `0 ${before - height}px`;
    // The outgoing page may already be returning.
    hold?.cancel();
    hold = document
      .querySelector("[class*='router-transition'] > .page-current")
      ?.animate([{ translate }, { translate }], changeMs);
  });
  observer.observe(bar);
  return () => observer.disconnect();
}
