import { nativeHttpGet } from "../../native/nativeHttp";
import { buildConfig } from "../../state/buildConfig";

const timeoutMs = 5000;
const longestDetail = 400;

const runId = Math.random().toString(36).slice(2, 8).padEnd(6, "0");
let version = "";
let sent = Promise.resolve();

/** Sets the version that later pings report. */
export function setDiagVersion(code: number | null, name: string | null): void {
  version = `${code ?? "?"}/${name || "?"}`;
}

/** The URL of a diagnostics ping; `carrier` names the transport. */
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

/** Reports a step to the update server. Pings are sent in order and never awaited. */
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
