import { useAtomValue } from "jotai";
import { lastSyncAtAtom, readLastSyncMark, shortRelativeTime } from "../../../sync/lastSync";
import { OfflineIcon } from "../../icons";
import { useNetwork } from "../useNetwork";

/** Time since the last sync: null while online, "" if there never was one. */
export function useOfflineSince(): string | null {
  const { isOnline } = useNetwork();
  const lastSyncAt = useAtomValue(lastSyncAtAtom);
  if (isOnline) return null;
  const time = lastSyncAt ?? readLastSyncMark();
  return time === null ? "" : shortRelativeTime(time);
}

export function OfflineBadge() {
  const since = useOfflineSince();
  if (since === null) return null;
  const label = since ? `Offline · poslední synchronizace ${since}` : "Offline";
  return (
    <span className="offline-badge" role="img" aria-label={label} title={label}>
      <OfflineIcon />
    </span>
  );
}
