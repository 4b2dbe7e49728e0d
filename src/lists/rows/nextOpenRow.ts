/** The row to focus if the focused one moves to the ticked group. */
export function nextOpenRow(): HTMLElement | undefined {
  const here = document.activeElement;
  if (!here?.matches(".item-name:focus-visible")) return;
  const open = [
    ...document.querySelectorAll<HTMLElement>(".page-current .item-row:not(.is-done) .item-name"),
  ];
  const isBelow = (row: HTMLElement) =>
    here.compareDocumentPosition(row) & Node.DOCUMENT_POSITION_FOLLOWING;
  return open.find(isBelow) ?? open.at(-1);
}
