import type { MapDrawingOp } from "../state/types";
import { isDegrees } from "../utils/geo";
import { isRecord } from "../utils/isRecord";

const isText = (value: unknown): value is string => typeof value === "string";
const isOptionalText = (value: unknown) => value == null || isText(value);
// The range of a `Date`. Far beyond it `stampOps` could add 1 without changing the number.
const isTime = (value: unknown) => typeof value === "number" && Math.abs(value) <= 8.64e15;
const isPositive = (value: unknown) => Number.isFinite(value) && Number(value) > 0;
const isLatLng = (value: unknown) =>
  Array.isArray(value) && value.length === 2 && value.every(isDegrees);
const isLine = (value: unknown) =>
  Array.isArray(value) && value.length >= 2 && value.every(isLatLng);
const isStyled = ({ layer, color, z0 }: Record<string, unknown>) =>
  isOptionalText(layer) && isOptionalText(color) && Number.isFinite(z0);

/** Ops come from other people and are never removed, so a broken one must not reach the map. */
export function isDrawingOp(op: unknown): op is MapDrawingOp {
  if (!isRecord(op) || !isText(op.id) || !isTime(op.t)) return false;
  switch (op.kind) {
    case "stroke":
      return isStyled(op) && isPositive(op.w) && isLine(op.pts);
    case "erase":
      return isText(op.target);
    case "split":
      return isText(op.target) && Array.isArray(op.parts) && op.parts.every(isLine);
    case "text":
      return (
        isStyled(op) &&
        [op.tid, op.text].every(isText) &&
        isLatLng([op.lat, op.lng]) &&
        isPositive(op.size) &&
        Number.isFinite(op.rot)
      );
    case "text-del":
      return isText(op.tid);
    case "layer":
      return isText(op.lid) && isText(op.name);
    case "layer-del":
      return isText(op.lid);
    case "clear":
      return Array.isArray(op.layers) && op.layers.every(isText);
    case "restore":
      return op.to === null || isText(op.to);
    default:
      // Of a newer version: it changes nothing here, but a "restore" may name it.
      return isText(op.kind) && op.kind !== "";
  }
}

export function parseServerDrawingOps(reply: unknown): MapDrawingOp[] {
  const entries = isRecord(reply) && Array.isArray(reply.ops) ? reply.ops.filter(isRecord) : [];
  return entries.flatMap(({ opId, payload }) => {
    try {
      const op: unknown = JSON.parse(String(payload));
      return isDrawingOp(op) && op.id === opId ? op : [];
    } catch {
      return [];
    }
  });
}

/** The same array when the server has nothing new. */
export function mergeDrawingOps(
  local: MapDrawingOp[],
  server: readonly MapDrawingOp[],
): MapDrawingOp[] {
  const byId = new Map([...server, ...local].map((op) => [op.id, op]));
  if (byId.size <= local.length) return local;
  return [...byId.values()].sort((a, b) => a.t - b.t || (a.id < b.id ? -1 : 1));
}
