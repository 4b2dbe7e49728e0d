/*
 * Keeps one page element of the main view marked as current while a sheet is open. The hook starts
 * the pinning in an effect, and its cleanup ends it. Timers, route changes and a MutationObserver
 * all lead to the same check, which picks the page once and then puts its classes back whenever
 * they differ. Pinning ends early when the router itself moves on to another page in the DOM.
 */
import { useEffect } from "react";
import { type MainRouter, mainRouter, watchRoute } from "../navigation/mainView";

/**
 * Keeps "page-current" on the page under an open sheet, whatever the router does to its classes.
 */
export function usePinPageUnderSheet(
  values: readonly unknown[] = [],
  { enabled = true } = {},
): void {
  // A change in `values` stops the pinning and starts it again with a freshly chosen page. React
  // expects the same number of values on every render.
  useEffect(() => (enabled ? pinPage() : undefined), [enabled, ...values]);
}

function pinPage(): () => void {
  let pinned: Element | undefined;

  const check = () => {
    const router = mainRouter();
    const pages = router ? pagesOf(router) : [];
    if (!router || pages.length === 0) return;
    // The choice is kept between checks and made again only when the pinned element has left the
    // DOM.
    if (!pinned || !pages.includes(pinned)) pinned = pageShowing(router, pages);
    // The router now shows another page that is in the DOM, so this is a real navigation and
    // holding the old page would hide the new one.
    if (router.currentPageEl !== pinned && pages.includes(router.currentPageEl)) stop();
    else for (const page of pages) place(page, page === pinned);
  };

  const timers = [0, 50].map((ms) => setTimeout(check, ms));
  const observer = new MutationObserver(check);
  const unwatch = watchRoute((router) => {
    observer.observe(router.el, { subtree: true, childList: true, attributeFilter: ["class"] });
    check();
  });

  function stop(): void {
    timers.forEach(clearTimeout);
    observer.disconnect();
    unwatch();
  }
  return stop;
}

const pagesOf = (router: MainRouter) =>
  [...router.el.children].filter((child) => child.classList.contains("page"));

function pageShowing(router: MainRouter, pages: Element[]): Element | undefined {
  return (
    pages.find((page) => page === router.currentPageEl) ??
    pages.find((page) => page.classList.contains("page-current")) ??
    pages.find((page) => !page.matches(".page-previous, .page-next")) ??
    pages.at(-1)
  );
}

function place(page: Element, current: boolean): void {
  const { classList } = page;
  const placed = current ? "page-current" : "page-previous";
  // Writing only on a difference keeps the observer from being triggered endlessly by its own
  // class changes.
  if (classList.contains("page-current") === current && classList.contains(placed)) return;
  classList.remove("page-current", "page-previous", "page-next");
  classList.add(placed);
  if (current) page.removeAttribute("aria-hidden");
  else page.setAttribute("aria-hidden", "true");
}
