import { defaultMapSymbol, favouriteSymbolCodes } from "../catalogue/mapSymbols";
import { findSelectedPlace } from "../catalogue/samePlace";
import type { MapPlace, MapSymbol } from "../state/types";
import { isPoint, type Point } from "../utils/geo";
import { isOwnPlace } from "./placeRecords";

/** The point or place that the map's card shows. */
export interface MapSelection extends Point {
  name: string;
  address: string;
  /** "coords", "mark", "store", "item", "pick-origin", or the map service's type. */
  type?: string | null;
  /** The kind of place. */
  label?: string | null;
  categoryId?: string | null;
  /** Of the saved place, for the type "mark". */
  markId?: string;
  /** Of the saved shop, for the type "store". */
  existingId?: string;
}

export const unnamedPlace = "Vybrané místo";

type Code = string | null;

export function selectionOfPlace(place: MapPlace & Point): MapSelection {
  const { id, name, addr, lat, lng } = place;
  return { name, address: addr ?? "", lat, lng, type: "mark", markId: id };
}

/** The saved place that the selection stands for. */
export function findSavedMatch(places: readonly MapPlace[], selection: MapSelection | null) {
  if (!selection) return null;
  return places.find(({ id }) => id === selection.markId) ?? findSelectedPlace(places, selection);
}

/** Follows a saved place that was renamed or moved; the same object when nothing changed. */
export function syncSelectedPlaceWithMark(selection: MapSelection, place: MapPlace): MapSelection {
  if (selection.markId !== place.id) return selection;
  const name = place.name?.trim() || selection.name;
  const address = place.addr ?? selection.address;
  const { lat, lng } = isPoint(place) ? place : selection;
  const isSame =
    name === selection.name &&
    address === selection.address &&
    lat === selection.lat &&
    lng === selection.lng;
  return isSame ? selection : { ...selection, name, address, lat, lng };
}

export function effectivePlaceSymbol(of: { pendingSymbol: Code; savedSymbol?: Code }): Code {
  return of.pendingSymbol || of.savedSymbol || null;
}

export function isSuggestedSymbolActive(of: { suggested: Code; cardSymbol: Code }): boolean {
  return Boolean(of.suggested) && (!of.cardSymbol || of.cardSymbol === of.suggested);
}

/** Picking the pending symbol again takes it back. */
export function togglePendingSymbol(current: Code, code: Code): Code {
  if (!code) return current;
  return code === current ? null : code;
}

const stripLength = 8;

function knownCodes(codes: readonly (Code | undefined)[], symbols: readonly MapSymbol[]) {
  const known = new Map(symbols.map((symbol) => [symbol.code, symbol]));
  return [...new Set(codes)].flatMap((code) => known.get(code ?? "") ?? []).slice(0, stripLength);
}

/** The symbols of the user's own places, the newest place's first. */
export function recentSymbolCodes(places: readonly MapPlace[], symbols: readonly MapSymbol[]) {
  const codes = places.filter(isOwnPlace).map((place) => place.symbol);
  return knownCodes(codes.reverse(), symbols).map(({ code }) => code);
}

/** The card's quick choice: the given codes, filled up with the favorites. */
export function symbolStrip(codes: readonly (Code | undefined)[], symbols: readonly MapSymbol[]) {
  return knownCodes([...codes, ...favouriteSymbolCodes], symbols);
}

export function placeSaveButtonState(of: {
  cartMap: boolean;
  saved: boolean;
  pickedSymbol: Code;
  inCart: boolean;
}) {
  const button = <Label extends string>(label: Label, disabled = false) => ({ label, disabled });
  if (of.pickedSymbol && (of.cartMap || of.saved)) return button("Uložit");
  if (of.cartMap) return of.inCart ? button("Přiřazeno", true) : button("Přiřadit");
  return of.saved ? button("Odstranit") : button("Přidat");
}

export type PlaceSaveDecision =
  | { type: "noop" }
  | { type: "already"; name: string }
  | { type: "update"; id: string; symbol: string }
  | { type: "create"; symbol: string; name: string; addr: string; lat: number; lng: number };

export function placeSaveDecision(of: {
  selected: MapSelection | null;
  saved?: MapPlace | null;
  pendingSymbol?: Code;
  suggested?: Code;
  fallbackSymbol?: string;
}): PlaceSaveDecision {
  const { selected, saved, pendingSymbol, suggested, fallbackSymbol = defaultMapSymbol } = of;
  if (!selected) return { type: "noop" };
  const name = (saved?.name || selected.name).trim() || unnamedPlace;
  if (!saved) {
    const symbol = pendingSymbol || suggested || fallbackSymbol;
    const { address, lat, lng } = selected;
    return { type: "create", symbol, name, addr: address.trim(), lat, lng };
  }
  return pendingSymbol && pendingSymbol !== saved.symbol
    ? { type: "update", id: saved.id, symbol: pendingSymbol }
    : { type: "already", name };
}

/** What the new-place form starts with. The cart map saves at once, without a form. */
export function placeFromCreateDecision(decision: PlaceSaveDecision, { cartMap = false } = {}) {
  if (decision.type !== "create" || cartMap || !isPoint(decision)) return null;
  const { symbol, name, addr, lat, lng } = decision;
  return { symbol, name, addr, lat, lng };
}
