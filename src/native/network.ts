import { isNativeApp } from "./platform";

export interface NetworkStatus {
  connected: boolean;
  /** As the phone names it; "unknown" where nobody tells, "none" in a browser that is offline. */
  connectionType: string;
}

type Report = (status: NetworkStatus) => void;

export function browserNetworkStatus(): NetworkStatus {
  const connected = navigator.onLine;
  return { connected, connectionType: connected ? "unknown" : "none" };
}

/** Reports the network's status now and after every change, until the returned function is called. */
export function watchNetwork(report: Report): () => void {
  const stop = new AbortController();
  if (isNativeApp()) {
    watchShell(report, stop.signal).catch((error: unknown) => {
      console.warn("[useNetwork] native init failed, falling back to web", error);
      watchBrowser(report, stop.signal);
    });
  } else {
    watchBrowser(report, stop.signal);
  }
  return () => stop.abort();
}

async function watchShell(report: Report, signal: AbortSignal): Promise<void> {
  const { Network } = await import("@capacitor/network");
  const tell = (status: { connected: boolean; connectionType?: string }) => {
    if (signal.aborted) return;
    report({ connected: status.connected, connectionType: status.connectionType || "unknown" });
  };
  // Listening first: a change while the status is being asked must not get lost.
  const listener = await Network.addListener("networkStatusChange", tell);
  if (signal.aborted) return listener.remove();
  signal.addEventListener("abort", () => void listener.remove());
  tell(await Network.getStatus());
}

function watchBrowser(report: Report, signal: AbortSignal): void {
  if (signal.aborted) return;
  const tell = () => report(browserNetworkStatus());
  window.addEventListener("online", tell, { signal });
  window.addEventListener("offline", tell, { signal });
  tell();
}
