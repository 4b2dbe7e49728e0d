import { canScrollTo, restoreScroll, type ScrollPosition, scrollContainer } from "./restoreScroll";
import { findScrollAnchor } from "./scrollAnchor";

/** The last scroll position of each page, by path. */
const positions = new Map<string, ScrollPosition>();

/** Pages that can skip the restore, in order to reveal one of their rows. */
const revealingPages = {
  home: /^\/$/,
  basket: /^\/basket$/,
  detail: /^\/list\/[^/]+$/,
  subitems: /^\/list\/[^/]+\/item\/[^/]+$/,
};
type RevealingPage = keyof typeof revealingPages;

const freshPages = new Set<RevealingPage>();

/** Makes the next visit of these pages start at the top, including the page being left. */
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

/** Restores a page's scroll position and starts tracking it. */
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

/** Drops the saved position of a page that has scrolled itself. */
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
    // A page that is briefly empty also has offset 0; keep its position then.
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
