import type { MapDrawingOp } from "../../state/types";

export type StrokeOp = Extract<MapDrawingOp, { kind: "stroke" }>;
export type TextOp = Extract<MapDrawingOp, { kind: "text" }>;
export type DrawingLog = readonly MapDrawingOp[];

/** The maps keep the order in which things are painted. */
export interface DrawingSnapshot {
  strokes: Map<string, StrokeOp>;
  texts: Map<string, TextOp>;
  /** Layer ids. */
  deleted: Set<string>;
}

export interface DrawingLayer {
  id: string;
  name: string;
}

type Recorded = ReadonlyMap<string, DrawingSnapshot>;

export const defaultLayer = "default";

export const layerOf = (shape: { layer?: string }) => shape.layer || defaultLayer;

/** Naming a layer is not a step of the history. */
export const stepsOf = (log: DrawingLog) => log.filter((op) => op.kind !== "layer");

function copyOf(snapshot?: DrawingSnapshot): DrawingSnapshot {
  return {
    strokes: new Map(snapshot?.strokes),
    texts: new Map(snapshot?.texts),
    deleted: new Set(snapshot?.deleted),
  };
}

/** Changes the draft in place: a copy for each step would make a replay quadratic. */
function applyInPlace(draft: DrawingSnapshot, op: MapDrawingOp, recorded: Recorded): void {
  const { strokes, texts, deleted } = draft;
  switch (op.kind) {
    case "stroke":
      if (!deleted.has(layerOf(op))) strokes.set(op.id, op);
      break;
    case "text":
      if (!deleted.has(layerOf(op))) texts.set(op.tid, op);
      break;
    case "erase":
      strokes.delete(op.target);
      break;
    case "text-del":
      texts.delete(op.tid);
      break;
    case "split":
      if (!strokes.has(op.target)) break;
      draft.strokes = new Map();
      for (const [id, stroke] of strokes) {
        if (id !== op.target) draft.strokes.set(id, stroke);
        else {
          for (const [index, pts] of op.parts.entries()) {
            const pieceId = `${op.id}.${index}`;
            draft.strokes.set(pieceId, { ...stroke, id: pieceId, pts });
          }
        }
      }
      break;
    case "layer-del":
      if (op.lid === defaultLayer) break;
      for (const shapes of [strokes, texts]) {
        for (const [id, shape] of shapes) if (layerOf(shape) === op.lid) shapes.delete(id);
      }
      deleted.add(op.lid);
      break;
    case "clear":
      strokes.clear();
      texts.clear();
      for (const id of op.layers) if (id !== defaultLayer) deleted.add(id);
      break;
    case "restore":
      if (op.to === null) Object.assign(draft, copyOf());
      else if (recorded.has(op.to)) Object.assign(draft, copyOf(recorded.get(op.to)));
  }
}

/** `recorded` holds the snapshots that a "restore" may name, by op id. */
export function applyDrawingOp(
  snapshot: DrawingSnapshot,
  op: MapDrawingOp,
  recorded: Recorded = new Map(),
): DrawingSnapshot {
  const next = copyOf(snapshot);
  applyInPlace(next, op, recorded);
  return next;
}

/** The drawing after the first `count` steps. */
export function replayDrawing(log: DrawingLog, count = log.length): DrawingSnapshot {
  const steps = stepsOf(log).slice(0, Math.max(0, count));
  const restored = new Set(steps.map((op) => op.kind === "restore" && op.to));
  const recorded = new Map<string, DrawingSnapshot>();
  const draft = copyOf();
  for (const op of steps) {
    applyInPlace(draft, op, recorded);
    if (restored.has(op.id)) recorded.set(op.id, copyOf(draft));
  }
  return draft;
}

export function drawingLayers(log: DrawingLog, deleted: ReadonlySet<string>): DrawingLayer[] {
  const names = new Map([[defaultLayer, "Kresba"]]);
  for (const op of log) if (op.kind === "layer" && !deleted.has(op.lid)) names.set(op.lid, op.name);
  return [...names].map(([id, name]) => ({ id, name }));
}

export function newLayerName(layers: readonly DrawingLayer[]): string {
  const taken = new Set(layers.map(({ name }) => name));
  let number = layers.length + 1;
  while (taken.has(`Vrstva ${number}`)) number += 1;
  return `Vrstva ${number}`;
}
