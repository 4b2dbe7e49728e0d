import type { ServerId } from "../../state/types";
import { isRecord } from "../../utils/isRecord";
import { api } from "../api";
import { dtoServerId } from "../mappers";
import { serverCallOf } from "../serverCalls";
import type { SyncOp } from "../syncOp";

/** Sends one operation. A create resolves to the id of the new record. */
export async function applySyncOp(op: SyncOp): Promise<ServerId> {
  const { path, body, created } = serverCallOf(await withPhotoData(op));
  // The same id for each try: an earlier one may have arrived.
  const reply = await api.post(path, created ? { ...body, requestId: op.id } : body);
  const record = created && isRecord(reply) ? reply[created] : null;
  return isRecord(record) ? dtoServerId(record) : null;
}

async function withPhotoData(op: SyncOp): Promise<SyncOp> {
  if (op.entity !== "store" || op.type === "delete") return op;
  const { enrichStorePayload } = await import("../storePhotos");
  return { ...op, payload: await enrichStorePayload(op.payload, op.type) };
}
