/** Longer than any change of pages. */
const changeMs = 600;

/** Keeps a page that leaves where it was while the bar above takes the height of the next page's head. */
export function holdLeavingPage(bar: HTMLElement | null) {
  if (!bar) return;
  // Told of the first height like of every change. Asking for it now would lay out the page twice.
  let height: number | undefined;
  let hold: Animation | undefined;
  const observer = new ResizeObserver(() => {
    const before = height;
    height = bar.offsetHeight;
    if (before === undefined) return;
    const translate = `0 ${before - height}px`;
    // The page that left may already be coming back.
    hold?.cancel();
    hold = document
      .querySelector("[class*='router-transition'] > .page-current")
      ?.animate([{ translate }, { translate }], changeMs);
  });
  observer.observe(bar);
  return () => observer.disconnect();
}
