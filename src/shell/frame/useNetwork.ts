import { useAtom } from "jotai";
import { useEffect } from "react";
import { type NetworkStatus, watchNetwork } from "../../native/network";
import { networkAtom } from "../../state/network";

/** The network status. Keeps `networkAtom` current while a caller is mounted. */
export function useNetwork() {
  const [status, setStatus] = useAtom(networkAtom);
  useEffect(
    () => watchNetwork((next) => setStatus((last) => (isSame(last, next) ? last : next))),
    [setStatus],
  );
  return { ...status, isOnline: status.connected };
}

/** Every caller has its own listener; a repeated status must not cause a re-render. */
function isSame(a: NetworkStatus, b: NetworkStatus): boolean {
  return a.connected === b.connected && a.connectionType === b.connectionType;
}
