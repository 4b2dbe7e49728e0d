import { f7 } from "framework7-react";

/** What screen readers read of it: the icons are hidden from them. */
function readableText(heading: Element): string {
  const copy = document.createElement("div");
  copy.append(...heading.cloneNode(true).childNodes);
  for (const icon of copy.querySelectorAll("[aria-hidden=true]")) icon.remove();
  return copy.textContent.trim();
}

/** Names the current page and the window after the page's heading. */
export function namePages(): () => void {
  const { title } = document;
  const main = document.querySelector(".app-main");
  let page = document.querySelector(".page-current");

  function name(): void {
    const heading = page?.querySelector("h1") ?? main?.querySelector(".topbar h1");
    const text = (heading && readableText(heading)) || null;
    document.title = text ? `${text} — Zelvio` : title;
    if (page) Object.assign(page, { role: text && "region", ariaLabel: text });

    observer.disconnect();
    const changes = { childList: true, characterData: true };
    // The heading may come late. Later on, only the bar around it and the page's sections are watched.
    if (main) observer.observe(main, { ...changes, subtree: !heading });
    if (page) observer.observe(page, { childList: true });
    if (heading)
      observer.observe(heading.closest("header") ?? heading, { ...changes, subtree: true });
  }
  const observer = new MutationObserver(name);
  const nameEntered = ({ el }: { el: HTMLElement }) => {
    page = el;
    name();
  };
  name();
  f7.on("pageAfterIn", nameEntered);
  return () => {
    f7.off("pageAfterIn", nameEntered);
    observer.disconnect();
    document.title = title;
  };
}
