import { lockPointer } from "./pointerLock";

/*
 * What lies over the pages, in the order in which it opened. The last layer owns the next Back: an
 * overlay is closed, a sheet is asked whether it may close. Overlays under the top sheet wait until
 * the sheet is gone.
 */

interface Overlay {
  close: () => void;
}

export interface OpenSheet {
  /** Closes the sheet, unless it refuses. */
  close: () => void;
  /** Asks a sheet that somebody else is about to close. True keeps it open. */
  refusesClose: () => boolean;
}

const layers: (Overlay | OpenSheet)[] = [];
let changed = () => {};

/** The browser's history has to follow. */
export function onLayersChange(listener: () => void): void {
  changed = listener;
}

/** Puts an open overlay on top. Gives the function that takes it away once it has closed. */
export function registerOverlay(close: () => void): () => void {
  const overlay = { close };
  layers.push(overlay);
  changed();
  return () => {
    if (!layers.includes(overlay)) return;
    layers.splice(layers.indexOf(overlay), 1);
    lockPointer();
    changed();
  };
}

/** Puts an open sheet on top, over the overlays of the page under it. */
export function registerSheet(sheet: OpenSheet): () => void {
  layers.push(sheet);
  changed();
  return () => {
    if (!layers.includes(sheet)) return;
    layers.splice(layers.indexOf(sheet), 1);
    changed();
  };
}

const isSheet = (layer: Overlay | OpenSheet | undefined): layer is OpenSheet =>
  layer !== undefined && "refusesClose" in layer;

/** The sheet that lies on top, if no overlay lies over it. */
export function topSheet(): OpenSheet | undefined {
  const top = layers.at(-1);
  return isSheet(top) ? top : undefined;
}

/** Whether anything at all lies over the page. */
export const isLayerOpen = () => layers.length > 0;

/** Whether an overlay lies on top. Those under a sheet don't count. */
export function isOverlayOpen(): boolean {
  return layers.length > 0 && !topSheet();
}

/** False when there was none to close. */
export function closeTopOverlay(): boolean {
  if (!isOverlayOpen()) return false;
  layers.at(-1)?.close();
  return true;
}

/** Forgets the overlays on top: what they lie over is about to leave and takes them along. */
export function dropOverlays(): void {
  if (!isOverlayOpen()) return;
  while (isOverlayOpen()) layers.pop();
  changed();
}

/** Whether the element belongs to the sheet that opened last. */
export function isTopSheet(element: Element | null): boolean {
  const sheet = element?.closest(".sheet-modal");
  if (!sheet) return false;
  const open = document.querySelectorAll(".sheet-modal.modal-in");
  return open.length === 0 || open[open.length - 1] === sheet;
}
