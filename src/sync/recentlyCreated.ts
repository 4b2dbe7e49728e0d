import { isMissingId } from "../state/ids";
import type { ServerId } from "../state/types";

const rememberedMs = 60_000;

/** Lists that this device has just created, and until when their echo starts no refresh. */
const expiryByList = new Map<string, number>();

export function markRecentlyCreated(serverId: ServerId | undefined): void {
  if (!isMissingId(serverId)) expiryByList.set(String(serverId), Date.now() + rememberedMs);
}

export function isRecentlyCreated(serverId: ServerId | undefined): boolean {
  for (const [id, expiry] of expiryByList) {
    if (expiry <= Date.now()) expiryByList.delete(id);
  }
  return expiryByList.has(String(serverId));
}
