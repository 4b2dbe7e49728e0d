import { useEffect, useState } from "react";

const scrollDeltaMinPx = 8;
const scrollHideAfterPx = 24;
const scrollContainer = ".page-content, .cal-body, .cal-week-scroller";

/** Whether the user is scrolling down, so that a bar can make room. Another page brings it back. */
export function useHideOnScroll(resetKey: string): boolean {
  const [hidden, setHidden] = useState(false);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the key says when to start anew
  useEffect(() => setHidden(false), [resetKey]);

  useEffect(() => {
    let tracked: Element | undefined;
    let anchor = 0;
    const onScroll = ({ target }: Event) => {
      if (!(target instanceof Element) || !target.matches(scrollContainer)) return;
      const offset = target.scrollTop;
      if (target !== tracked) {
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
    document.addEventListener("scroll", onScroll, { capture: true, passive: true });
    return () => document.removeEventListener("scroll", onScroll, { capture: true });
  }, []);

  return hidden;
}
