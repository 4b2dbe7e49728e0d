import { useEffect, useState } from "react";

const scrollDeltaMinPx = 8;
const scrollHideAfterPx = 24;
const scrollContainer = ".page-content, .cal-body, .cal-week-scroller";
const scrollInputs = ["touchmove", "wheel", "keydown"];

/** Whether the user is scrolling down, so that a bar can hide. Resets when the key changes. */
export function useHideOnScroll(resetKey: string): boolean {
  const [hidden, setHidden] = useState(false);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new key restarts the tracking
  useEffect(() => {
    setHidden(false);
    let tracked: Element | undefined;
    let anchor = 0;
    // Ignore programmatic scrolling, such as a restored position or the calendar's jump to today.
    let userHasScrolled = false;
    const onInput = () => {
      userHasScrolled = true;
    };
    const onScroll = ({ target }: Event) => {
      if (!(target instanceof Element) || !target.matches(scrollContainer)) return;
      const offset = target.scrollTop;
      if (target !== tracked || !userHasScrolled) {
        tracked = target;
        anchor = offset;
        setHidden(false);
        return;
      }
      const delta = offset - anchor;
      if (Math.abs(delta) < scrollDeltaMinPx) return;
      anchor = offset;
      setHidden(delta > 0 && offset > scrollHideAfterPx);
    };
    const ended = new AbortController();
    const options = { capture: true, passive: true, signal: ended.signal };
    for (const type of scrollInputs) document.addEventListener(type, onInput, options);
    document.addEventListener("scroll", onScroll, options);
    return () => ended.abort();
  }, [resetKey]);

  return hidden;
}
