/** Longer than any change of pages. */
const changeMs = 600;

/** Keeps a page that leaves where it was while the bar above takes the height of the next page's head. */
export function holdLeavingPage(bar: HTMLElement | null) {
  if (!bar) return;
  let height = bar.offsetHeight;
  const observer = new ResizeObserver(() => {
    const translate = `0 ${height - bar.offsetHeight}px`;
    height = bar.offsetHeight;
    document
      .querySelector("[class*='router-transition'] > .page-current")
      ?.animate([{ translate }, { translate }], changeMs);
  });
  observer.observe(bar);
  return () => observer.disconnect();
}
