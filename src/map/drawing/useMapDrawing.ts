import { useEffect } from "react";
import { currentState } from "../../state/appState";
import type { MapDrawingState, ServerId } from "../../state/types";
import { useAppState } from "../../state/useAppState";
import { holdsOwnData } from "../../sync/account/accountReady";
import { getMapDrawing } from "../../sync/calls/mapDrawings";
import { isEntityLocal } from "../../sync/deviceOnly";
import { mergeDrawingOps, parseServerDrawingOps } from "../../sync/drawingLog";
import { cancellableThen } from "../../utils/cancellableThen";
import { drawingKey, readDrawing, updateDrawing } from "./drawingStore";
import { type NewDrawingOp, stampOps } from "./history";

const maySync = () => holdsOwnData() && !isEntityLocal(currentState().prefs, "mapPlace");

/** The drawing of the main map, or of a list's map, with what the server has of it. */
export function useMapDrawing(listId: string | null = null, serverListId: ServerId = null) {
  const key = drawingKey(listId);
  const { ops, hidden, active } = useAppState(() => readDrawing(key));
  const syncs = useAppState(maySync) && (!listId || serverListId !== null);

  useEffect(() => {
    if (!syncs) return;
    return cancellableThen(
      getMapDrawing(serverListId),
      (reply) => {
        const local = readDrawing(key).ops;
        const merged = mergeDrawingOps(local, parseServerDrawingOps(reply));
        if (merged !== local) updateDrawing(key, { ops: merged });
      },
      (error) => console.warn("[mapDrawing] načtení kresby ze serveru selhalo", error),
    );
  }, [syncs, key, serverListId]);

  return {
    ops,
    hidden,
    active,
    commit(edits: NewDrawingOp | readonly NewDrawingOp[]): void {
      const drawing = readDrawing(key);
      const added = stampOps(drawing.ops, [edits].flat(), Date.now());
      if (!added.length) return;
      updateDrawing(key, {
        ops: [...drawing.ops, ...added],
        pending: [...drawing.pending, ...added.map(({ id }) => id)],
      });
    },
    setView: (patch: Partial<Pick<MapDrawingState, "hidden" | "active">>) =>
      updateDrawing(key, patch),
  };
}
