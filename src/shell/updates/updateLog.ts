import { sendDiagPing } from "./diagPing";

const logKey = "zelvio_update_log";
const keptLines = 80;

/** Appends a line to the log in localStorage and returns its text. */
export function updateLog(...parts: unknown[]): string {
  const text = parts.map(partText).join(" ").trim();
  console.info("[Zelvio:update]", text);
  const time = new Date().toISOString().slice(0, 19).replace("T", " ");
  try {
    localStorage.setItem(
      logKey,
      JSON.stringify([...storedLines(), `${time} ${text}`].slice(-keptLines)),
    );
  } catch {
    // Storage is full; losing a log line is harmless.
  }
  return text;
}

/** Logs a step and also reports it to the update server. */
export function logUpdateStep(step: string, ...details: unknown[]): void {
  const detail = details.map(partText).join(" ").trim();
  updateLog(step, detail);
  sendDiagPing(step, detail);
}

function storedLines(): unknown[] {
  try {
    const lines: unknown = JSON.parse(localStorage.getItem(logKey) ?? "");
    return Array.isArray(lines) ? lines : [];
  } catch {
    return [];
  }
}

export const errorText = (error: unknown) =>
  (error instanceof Error && error.message) || String(error ?? "neznámá chyba");

function partText(part: unknown): string {
  return redactUrls(plainText(part));
}

function plainText(part: unknown): string {
  if (part == null) return "";
  if (part instanceof Error) return errorText(part);
  if (typeof part !== "object") return String(part);
  try {
    return JSON.stringify(part) ?? String(part);
  } catch {
    return String(part);
  }
}

/** URLs may contain credentials before the host and a signature in the query. */
function redactUrls(text: string): string {
  return text.replace(/(https?:\/\/)(?:[^\s/?#@]*@)?([^\s?#"]*)(?:[?#][^\s"]*)?/gi, "$1$2");
}
