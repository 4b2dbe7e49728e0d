/*
 * Long lists only estimate the height of rows that are off screen, so after a remount the same
 * scrollTop shows other rows. An anchor is the DOM path to the element at the top of the viewport.
 */

interface Step {
  index: number;
  /** With another number of siblings the index would point at the wrong element. */
  siblingCount: number;
  /** Distance from the top edge of the scroll container. */
  top: number;
}

export type ScrollAnchor = readonly Step[];

/** An element this small is precise enough: its children are not searched. */
const rowHeightPx = 100;

export function findScrollAnchor(container: Element): ScrollAnchor {
  const edge = container.getBoundingClientRect().top;
  const steps: Step[] = [];
  for (let parent: Element | undefined = container; parent; ) {
    const boxes: DOMRect[] = [...parent.children].map((child) => child.getBoundingClientRect());
    // The last one: a sticky heading comes before the row that it covers.
    const across = boxes.findLastIndex(({ top, bottom }) => top <= edge && bottom > edge);
    const index = across >= 0 ? across : boxes.findIndex(({ top }) => top > edge);
    const box = boxes[index];
    if (!box) break;
    steps.push({ index, siblingCount: boxes.length, top: box.top - edge });
    parent = box.height > rowHeightPx ? parent.children[index] : undefined;
  }
  return steps;
}

/** The elements along the anchor's path, as far as they are rendered now. */
export function resolveScrollAnchor(container: Element, anchor: ScrollAnchor) {
  const found: { element: Element; top: number }[] = [];
  for (const { index, siblingCount, top } of anchor) {
    const { children } = found.at(-1)?.element ?? container;
    const element = children[index];
    if (!element || children.length !== siblingCount) break;
    found.push({ element, top });
  }
  return found;
}
