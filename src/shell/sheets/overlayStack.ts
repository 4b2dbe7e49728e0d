import { lockPointer } from "./pointerLock";

/*
 * The stack of open overlays and sheets. Back goes to the top one: an overlay closes, a sheet may
 * veto. Overlays under the top sheet are ignored until it closes.
 */

/** Asks about unsaved changes. True keeps the layer open; `goOn` then runs if it closes after all. */
type Refusal = (goOn?: () => void) => boolean;

export interface Overlay {
  close: () => void;
  /** Called before another route opens. */
  refusesNavigation?: Refusal;
  /** A form that fills its page: sheets open over it, and only other pages replace it. */
  isPage?: boolean;
}

export interface OpenSheet {
  /** Closes the sheet unless it vetoes. */
  close: () => void;
  /** Runs the sheet's close guards before the router closes it. True keeps it open. */
  refusesClose: Refusal;
}

const layers: (Overlay | OpenSheet)[] = [];
let changed = () => {};

/** Sets the one listener, which keeps the browser history in sync. */
export function onLayersChange(listener: () => void): void {
  changed = listener;
}

/** Pushes an open overlay. Returns the function that unregisters it. */
export function registerOverlay(overlay: Overlay): () => void {
  layers.push(overlay);
  changed();
  return () => {
    if (!layers.includes(overlay)) return;
    layers.splice(layers.indexOf(overlay), 1);
    lockPointer();
    changed();
  };
}

/** Pushes an open sheet, above the overlays of the page under it. */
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

/** The top layer, if it is a sheet. */
export function topSheet(): OpenSheet | undefined {
  const top = layers.at(-1);
  return isSheet(top) ? top : undefined;
}

/** Whether any sheet or overlay is open. */
export const isLayerOpen = () => layers.length > 0;

/** Whether the top layer is an overlay. */
export function isOverlayOpen(): boolean {
  return layers.length > 0 && !topSheet();
}

/** False when there was none to close. */
export function closeTopOverlay(): boolean {
  if (!isOverlayOpen()) return false;
  layers.at(-1)?.close();
  return true;
}

/** Whether an overlay above the sheets has unsaved changes. It then asks about them. */
export const overlayRefusesNavigation = (opensPage: boolean, goOn: () => void) =>
  layers
    .slice(layers.findLastIndex(isSheet) + 1)
    .some((layer: Overlay) => (opensPage || !layer.isPage) && layer.refusesNavigation?.(goOn));

/** False when no overlay covers a sheet. */
export const closeOverlayOverSheet = () => layers.some(isSheet) && closeTopOverlay();

/** Unregisters the overlays on top, because the route under them is about to close. */
export function dropOverlays(): void {
  if (!isOverlayOpen()) return;
  while (isOverlayOpen()) layers.pop();
  changed();
}
