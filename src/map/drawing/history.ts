import { newClientId } from "../../state/ids";
import type { MapDrawingEdit, MapDrawingOp } from "../../state/types";
import { applyDrawingOp, type DrawingLog, replayDrawing, stepsOf } from "./replay";

/** A position runs from 0 to `total`. A stroke spans one for each segment, any other step one. */
export interface DrawingTimeline {
  steps: MapDrawingOp[];
  /** The position after each step. */
  ends: number[];
  total: number;
}

/** An edit gets its id when it is committed, unless another edit of the commit must name it. */
export type NewDrawingOp = MapDrawingEdit & { id?: string };

export function drawingTimeline(log: DrawingLog): DrawingTimeline {
  const steps = stepsOf(log);
  let total = 0;
  const ends = steps.map((op) => {
    total += op.kind === "stroke" ? op.pts.length - 1 : 1;
    return total;
  });
  return { steps, ends, total };
}

/** The number of whole steps up to a position, and the beginning of the stroke that it lies in. */
export function splitPosition({ steps, ends }: DrawingTimeline, position: number) {
  const done = ends.findLastIndex((end) => end <= position) + 1;
  const segments = position - (ends[done - 1] ?? 0);
  const next = steps[done];
  const isInside = segments > 0 && next?.kind === "stroke";
  return { done, partial: isInside ? { ...next, pts: next.pts.slice(0, segments + 1) } : null };
}

export function drawingAt(log: DrawingLog, position: number) {
  const { done, partial } = splitPosition(drawingTimeline(log), position);
  const snapshot = replayDrawing(log, done);
  return partial ? applyDrawingOp(snapshot, partial) : snapshot;
}

export const undoTarget = ({ ends }: DrawingTimeline, position: number) =>
  ends.findLast((end) => end < position) ?? 0;

export const redoTarget = ({ ends, total }: DrawingTimeline, position: number) =>
  ends.find((end) => end > position) ?? total;

/** What makes an earlier position the present without shortening the log. */
function rewindPrefix(timeline: DrawingTimeline, position: number): NewDrawingOp[] {
  const { done, partial } = splitPosition(timeline, position);
  const restore = { kind: "restore", to: timeline.steps[done - 1]?.id ?? null } as const;
  return partial ? [restore, { ...partial, id: newClientId("d") }] : [restore];
}

/** The ops to commit for edits made while the history shows `position`; null is "now". */
export function editsAt(
  log: DrawingLog,
  position: number | null,
  edits: readonly MapDrawingEdit[],
): NewDrawingOp[] {
  const timeline = drawingTimeline(log);
  if (position === null || position >= timeline.total) return [...edits];
  const prefix = rewindPrefix(timeline, position);
  // A partly shown stroke lives on as a copy, so the eraser has to name the copy.
  const original = splitPosition(timeline, position).partial?.id;
  const copy = prefix[1]?.id;
  const retarget = (edit: MapDrawingEdit) =>
    copy && "target" in edit && edit.target === original ? { ...edit, target: copy } : edit;
  return [...prefix, ...edits.map(retarget)];
}

/** Merges sort by `t`, so new ops follow all known ones even if this device's clock is slow. */
export function stampOps(log: DrawingLog, ops: readonly NewDrawingOp[], now: number) {
  const start = log.reduce((latest, op) => Math.max(latest, op.t + 1), now);
  return ops.map(
    (op, index): MapDrawingOp => ({ ...op, id: op.id ?? newClientId("d"), t: start + index }),
  );
}
