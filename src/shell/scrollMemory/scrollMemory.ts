import { canScrollTo, restoreScroll, type ScrollPosition, scrollContainer } from "./restoreScroll";
import { findScrollAnchor } from "./scrollAnchor";

/** How far each page was scrolled when it was last seen, by its path. */
const positions = new Map<string, ScrollPosition>();

/** Pages that can be asked to start at the top, so that one of their rows can be shown. */
const revealingPages = {
  home: /^\/$/,
  basket: /^\/basket$/,
  detail: /^\/list\/[^/]+$/,
  subitems: /^\/list\/[^/]+\/item\/[^/]+$/,
};
type RevealingPage = keyof typeof revealingPages;

const freshPages = new Set<RevealingPage>();

/** These pages start at the top, also the one that is just being left. */
export function markScrollFresh(name: RevealingPage): void {
  freshPages.add(name);
  for (const path of [...positions.keys()])
    if (revealingPages[name].test(path)) positions.delete(path);
}

interface Visit {
  path: string;
  forget(): void;
  end(): void;
}

const visits = new WeakMap<Element, Visit>();

/** Scrolls a page that begins to show to where it was, and follows it from then on. */
export function enterPage(page: Element, path: string): void {
  if (visits.get(page)?.path === path) return;
  leavePage(page);
  for (const name of [...freshPages]) {
    if (!revealingPages[name].test(path)) continue;
    freshPages.delete(name);
    positions.delete(path);
  }
  visits.set(page, startVisit(page, path));
}

export function leavePage(page: Element): void {
  visits.get(page)?.end();
  visits.delete(page);
}

/** For a page that has scrolled itself: the place where it was counts no longer. */
export function forgetPageScroll(element: Element): void {
  const page = element.closest(".page");
  if (page) visits.get(page)?.forget();
}

function startVisit(page: Element, path: string): Visit {
  const left = new AbortController();
  const stored = positions.get(path);
  let endRestore: (() => void) | undefined;

  const save = ({ withAnchor = false } = {}) => {
    const container = scrollContainer(page);
    if (endRestore || !container) return;
    const offset = container.scrollTop;
    if (offset > 0)
      positions.set(path, { offset, anchor: withAnchor ? findScrollAnchor(container) : [] });
    // A page that is empty for a moment stands at its top as well.
    else if (canScrollTo(container, positions.get(path)?.offset ?? 0)) positions.delete(path);
  };
  page.addEventListener("scroll", () => save(), {
    capture: true,
    passive: true,
    signal: left.signal,
  });
  if (stored) {
    endRestore = restoreScroll(page, stored, () => {
      endRestore = undefined;
    });
  }
  return {
    path,
    forget() {
      endRestore?.();
      positions.delete(path);
    },
    end() {
      // Too slow to measure on every scroll event.
      save({ withAnchor: true });
      endRestore?.();
      left.abort();
    },
  };
}
