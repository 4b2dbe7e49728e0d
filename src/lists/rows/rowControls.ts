/** Controls inside a row. A tap on one of them doesn't tick the row. */
const rowControlSelector = [
  "data-drag-handle",
  "data-item-detail",
  "data-item-place",
  "data-item-edit",
  "data-item-web",
  "data-item-subitems",
  "data-item-map",
  "data-item-rating",
  "data-item-media",
  "data-item-remind",
  "data-item-author",
]
  .map((name) => `[${name}]`)
  .join();

export function isOnRowControl({ target }: { target: EventTarget }): boolean {
  return target instanceof Element && target.closest(rowControlSelector) !== null;
}
