import { nativeHttpGet } from "../../native/nativeHttp";
import { buildConfig } from "../../state/buildConfig";

const timeoutMs = 5000;
const longestDetail = 400;

const runId = Math.random().toString(36).slice(2, 8).padEnd(6, "0");
let version = "";
let sent = Promise.resolve();

/** Later pings name it. */
export function setDiagVersion(code: number | null, name: string | null): void {
  version = `${code ?? "?"}/${name || "?"}`;
}

/** Where the update server takes a ping; `carrier` says how it travels. */
export function diagUrl(step: string, detail: string, carrier: "http" | "web" | "native"): string {
  const query = new URLSearchParams({
    s: runId,
    v: version,
    k: step,
    c: carrier,
    d: detail.slice(0, longestDetail),
  });
  return `${buildConfig.UPDATE_SERVER}/download/diag?${query}`;
}

/** Tells the update server of a step. Pings leave one after the other, and nobody waits for them. */
export function sendDiagPing(step: string, detail: string): void {
  if (buildConfig.UPDATE_SERVER) sent = sent.then(() => send(step, detail));
}

async function send(step: string, detail: string): Promise<void> {
  if (!navigator.onLine) return;
  try {
    await nativeHttpGet(diagUrl(step, detail, "http"), timeoutMs, "text");
  } catch {
    const url = diagUrl(step, detail, "web");
    await fetch(url, { mode: "no-cors", cache: "no-store" }).catch(() => {});
  }
}
