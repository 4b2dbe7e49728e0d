/** As a `ref`, scrolls to the element that gets it, such as the current row of a long list. */
export const revealElement = (element: HTMLElement | null): void =>
  element?.scrollIntoView({ block: "nearest" });
