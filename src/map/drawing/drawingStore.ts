import { appStateAtom, appStore, currentState } from "../../state/appState";
import type { MapDrawingState } from "../../state/types";
import { isDrawingOp } from "../../sync/drawingLog";
import { isRecord } from "../../utils/isRecord";
import { defaultLayer } from "./replay";

export const drawingKey = (listId?: string | null) => (listId ? `list:${listId}` : "main");

export const drawnListId = (key: string) => (key === "main" ? null : key.slice("list:".length));

const emptyDrawing: MapDrawingState = { ops: [], pending: [], hidden: [], active: defaultLayer };

/** By stored record, so that each is checked once and readers get the same object. */
const checked = new WeakMap<object, MapDrawingState>();

const isId = (value: unknown) => typeof value === "string";

function validOnly<Item>(items: unknown, isValid: (item: unknown) => item is Item): Item[] {
  return Array.isArray(items) ? items.filter(isValid) : [];
}

export function readDrawing(key: string): MapDrawingState {
  const stored = currentState().mapDrawings[key];
  if (!isRecord(stored)) return emptyDrawing;
  const drawing = checked.get(stored) ?? {
    ...stored,
    ops: validOnly(stored.ops, isDrawingOp),
    pending: validOnly(stored.pending, isId),
    hidden: validOnly(stored.hidden, isId),
    active: isId(stored.active) ? stored.active : defaultLayer,
  };
  checked.set(stored, drawing);
  return drawing;
}

export function updateDrawing(key: string, patch: Partial<MapDrawingState>): void {
  const drawing = { ...readDrawing(key), ...patch };
  checked.set(drawing, drawing);
  const state = currentState();
  appStore.set(appStateAtom, { ...state, mapDrawings: { ...state.mapDrawings, [key]: drawing } });
}
