import { accessTokenAtom } from "../../auth/session";
import { appStateAtom, appStore, currentState } from "../../state/appState";
import { findList, serverIdOf } from "../../state/listModel/listRecords";
import { networkAtom } from "../../state/network";
import type { AppState, ServerId } from "../../state/types";
import { canReachAccount } from "../../sync/account/accountReady";
import { isRefusal } from "../../sync/apiErrors";
import { appendMapDrawingOps } from "../../sync/calls/mapDrawings";
import { isEntityLocal } from "../../sync/deviceOnly";
import { followsOtherTab, followsOtherTabAtom } from "../../sync/tabs";
import { watchValue } from "../../sync/watchValue";
import { drawnListId, readDrawing, updateDrawing } from "./drawingStore";

const sendDelayMs = 1500;
const retryDelayMs = 30_000;
const batchSize = 200;

interface UnsentDrawing {
  key: string;
  /** Null for the main map. */
  serverListId: ServerId;
  count: number;
}

/** The drawings with pending ops, except those of lists that the server doesn't know yet. */
function unsentDrawings(state: AppState): UnsentDrawing[] {
  if (isEntityLocal(state.prefs, "mapPlace")) return [];
  return Object.keys(state.mapDrawings).flatMap((key) => {
    const count = readDrawing(key).pending.length;
    const listId = drawnListId(key);
    const serverListId = serverIdOf(findList(state, listId));
    return count && (!listId || serverListId !== null) ? { key, serverListId, count } : [];
  });
}

/** False when the batch has to be sent again. */
async function sendBatch({ key, serverListId }: UnsentDrawing): Promise<boolean> {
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

// In the module, because the shell mounts its hooks again when the layout changes.
let isSending = false;
let timer: ReturnType<typeof setTimeout> | undefined;

function schedule(delayMs = sendDelayMs): void {
  clearTimeout(timer);
  timer = setTimeout(send, delayMs);
}

async function send(): Promise<void> {
  if (isSending || !canReachAccount() || followsOtherTab()) return;
  const drawings = unsentDrawings(currentState());
  if (!drawings.length) return;
  isSending = true;
  const sent = await Promise.all(drawings.map(sendBatch));
  isSending = false;
  schedule(sent.includes(false) ? retryDelayMs + sendDelayMs : sendDelayMs);
}

/** Sends what is drawn, whether or not its map is still open. Returns the function that stops it. */
export function watchDrawings(): () => void {
  const onChange = () => schedule();
  const stops = [
    appStore.sub(networkAtom, onChange),
    appStore.sub(accessTokenAtom, onChange),
    appStore.sub(followsOtherTabAtom, onChange),
    watchValue((get) => JSON.stringify(unsentDrawings(get(appStateAtom))), onChange),
  ];
  schedule();
  return () => {
    for (const stop of stops) stop();
    clearTimeout(timer);
  };
}
