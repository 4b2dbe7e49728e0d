import { useAtom } from "jotai";
import { useEffect } from "react";
import { type NetworkStatus, watchNetwork } from "../../native/network";
import { networkAtom } from "../../state/network";

/** The network's status; the shared atom follows the device while a caller is on the screen. */
export function useNetwork() {
  const [status, setStatus] = useAtom(networkAtom);
  useEffect(
    () => watchNetwork((next) => setStatus((last) => (isSame(last, next) ? last : next))),
    [setStatus],
  );
  return { ...status, isOnline: status.connected };
}

/** Several callers watch at a time; the same news twice must draw nothing again. */
function isSame(a: NetworkStatus, b: NetworkStatus): boolean {
  return a.connected === b.connected && a.connectionType === b.connectionType;
}
