import { useEffect } from "react";
import { currentState } from "../../state/appState";
import type { MapDrawingState, ServerId } from "../../state/types";
import { useAppState } from "../../state/useAppState";
import { holdsOwnData } from "../../sync/account/accountReady";
import { isRefusal } from "../../sync/apiErrors";
import { appendMapDrawingOps, getMapDrawing } from "../../sync/calls/mapDrawings";
import { isEntityLocal } from "../../sync/deviceOnly";
import { drawingKey, readDrawing, updateDrawing } from "./drawingStore";
import type { NewDrawingOp } from "./history";
import { mergeDrawingOps, parseServerDrawingOps, stampOps } from "./opLog";

const flushDelayMs = 1500;
const retryDelayMs = 30_000;
const batchSize = 200;

const maySync = () => holdsOwnData() && !isEntityLocal(currentState().prefs, "mapPlace");

/** False when the batch has to be sent again. */
async function sendBatch(key: string, serverListId: ServerId): Promise<boolean> {
  const { ops, pending } = readDrawing(key);
  const ids = new Set(pending.slice(0, batchSize));
  const batch = ops.filter(({ id }) => ids.has(id));
  try {
    if (batch.length) await appendMapDrawingOps(serverListId, batch);
  } catch (error) {
    if (!isRefusal(error)) return false;
    console.warn("[mapDrawing] server kroky kresby odmítl", error);
  }
  updateDrawing(key, { pending: readDrawing(key).pending.filter((id) => !ids.has(id)) });
  return true;
}

/** By drawing key. They outlive the hook: a map may be closed and opened during a request. */
const runningFlushes = new Map<string, Promise<boolean>>();

function flush(key: string, serverListId: ServerId): Promise<boolean> {
  const running =
    runningFlushes.get(key) ??
    sendBatch(key, serverListId).finally(() => runningFlushes.delete(key));
  runningFlushes.set(key, running);
  return running;
}

async function flushAll(key: string, serverListId: ServerId): Promise<void> {
  // Also lets the other cleanups of the unmount commit first, such as the text being edited.
  await runningFlushes.get(key);
  while (maySync() && readDrawing(key).pending.length) {
    if (!(await flush(key, serverListId))) return;
  }
}

/** The drawing of the main map, or of a list's map, kept in step with the server. */
export function useMapDrawing(listId: string | null = null, serverListId: ServerId = null) {
  const key = drawingKey(listId);
  const { ops, pending, hidden, active } = useAppState(() => readDrawing(key));
  const syncs = useAppState(maySync) && (!listId || serverListId !== null);

  useEffect(() => {
    if (!syncs) return;
    let open = true;
    getMapDrawing(serverListId).then(
      (reply) => {
        if (!open) return;
        const local = readDrawing(key).ops;
        const merged = mergeDrawingOps(local, parseServerDrawingOps(reply));
        if (merged !== local) updateDrawing(key, { ops: merged });
      },
      (error) => console.warn("[mapDrawing] načtení kresby ze serveru selhalo", error),
    );
    return () => {
      open = false;
      void flushAll(key, serverListId);
    };
  }, [syncs, key, serverListId]);

  useEffect(() => {
    if (!syncs || !pending.length) return;
    let armed = true;
    let timer = setTimeout(async function send() {
      const sent = await flush(key, serverListId);
      if (!sent && armed) timer = setTimeout(send, retryDelayMs + flushDelayMs);
    }, flushDelayMs);
    return () => {
      armed = false;
      clearTimeout(timer);
    };
  }, [syncs, pending, key, serverListId]);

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
