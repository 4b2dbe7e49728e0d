/*
 * Loads the drawing of a map and appends operations to it, passing the server's replies on
 * unchecked.
 */
import type { MapDrawingOp, ServerId } from "../../state/types";
import { api } from "../api";

// A null list is the user's main map.

export const getMapDrawing = (shoppingListId: ServerId) =>
  api.post("/api/map-drawings/GetMapDrawing", { shoppingListId });

export function appendMapDrawingOps(shoppingListId: ServerId, batch: readonly MapDrawingOp[]) {
  // The id stands beside the serialized operation, readable without parsing the payload.
  const ops = batch.map((op) => ({ opId: op.id, payload: JSON.stringify(op) }));
  return api.post("/api/map-drawings/AppendMapDrawingOps", { model: { shoppingListId, ops } });
}
