export const appStateKey = "kvelo_v1";
export const syncQueueKey = "zelvio_sync_queue";
export const clientToServerKey = "zelvio_client_to_server";

/** The keys of one account, which are saved and swapped together. */
export const sandboxedKeys = [appStateKey, syncQueueKey, clientToServerKey] as const;

/** Where they wait while another owner's data are open. */
export const sandboxKey = (owner: string, key: string) => `${key}__${owner}`;

/** Whose data the account keys hold. */
export const sandboxOwnerKey = "zelvio_sandbox_owner";

/** Counts the times when the native store had everything. See `takeNewerNative`. */
export const mirrorCountKey = "zelvio_mirror_count";

/** The places that the user searched for. Removed when the account changes. */
export const mapRecentsKey = "zelvio_map_recents";
