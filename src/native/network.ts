import { isNativeApp } from "./platform";

export interface NetworkStatus {
  connected: boolean;
  /** As the native plugin reports it. In a browser "unknown" while online, else "none". */
  connectionType: string;
}

type Report = (status: NetworkStatus) => void;

export function browserNetworkStatus(): NetworkStatus {
  const connected = navigator.onLine;
  return { connected, connectionType: connected ? "unknown" : "none" };
}

/** Reports the network status now and on every change. Returns the unsubscribe function. */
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
  const emit = (status: { connected: boolean; connectionType?: string }) => {
    if (signal.aborted) return;
    report({ connected: status.connected, connectionType: status.connectionType || "unknown" });
  };
  // Subscribe first, so that a change during `getStatus` isn't missed.
  const listener = await Network.addListener("networkStatusChange", emit);
  if (signal.aborted) return listener.remove();
  signal.addEventListener("abort", () => void listener.remove());
  emit(await Network.getStatus());
}

function watchBrowser(report: Report, signal: AbortSignal): void {
  if (signal.aborted) return;
  const emit = () => report(browserNetworkStatus());
  window.addEventListener("online", emit, { signal });
  window.addEventListener("offline", emit, { signal });
  emit();
}
