import { appStateAtom, appStore, currentState } from "../../state/appState";
import { allListsWithBasket } from "../../state/listModel/listRecords";
import type { AppState, MapDrawingOp, ServerId } from "../../state/types";
import { isRefusal } from "../apiErrors";
import { getMapDrawing } from "../calls/mapDrawings";
import { isDrawingOp, mergeDrawingOps, parseServerDrawingOps } from "../drawingLog";
import { serverKey } from "../merge/pendingOps";
import { isOwnRecord } from "./localCopies";

async function serverDrawing(serverId: ServerId | undefined) {
  const reply = await getMapDrawing(serverId ?? null).catch((error) => {
    // The list has gone meanwhile.
    if (!isRefusal(error)) throw error;
  });
  return parseServerDrawingOps(reply);
}

/**
 * Loads the drawings of the user's lists, which the server deletes with them: the device has only those
 * of maps that were opened here. False when one can't be loaded.
 */
export async function loadDrawings(): Promise<boolean> {
  const lists = allListsWithBasket(currentState()).filter(isOwnRecord);
  try {
    // One by one, as there may be hundreds.
    for (const list of lists.filter(serverKey)) {
      const fetched = await serverDrawing(list.serverId);
      const withDrawing = (state: AppState) => withOps(state, `list:${list.id}`, fetched);
      if (fetched.length) appStore.set(appStateAtom, withDrawing);
    }
    return true;
  } catch (error) {
    console.warn("[useLocalMode] loading the drawings failed", error);
    return false;
  }
}

function withOps(state: AppState, key: string, fetched: readonly MapDrawingOp[]): AppState {
  const drawing = state.mapDrawings[key];
  const ops = mergeDrawingOps([drawing?.ops].flat().filter(isDrawingOp), fetched);
  return { ...state, mapDrawings: { ...state.mapDrawings, [key]: { ...drawing, ops } } };
}
