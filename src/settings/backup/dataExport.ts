import { saveFile } from "../../native/saveFile";
import { appStateAtom, appStore, currentState } from "../../state/appState";
import { flushNativeMirror } from "../../state/appStorage";
import { jsonText } from "../../state/jsonText";
import { isPreviewMode } from "../../state/previewMode";
import type { AppState } from "../../state/types";
import { dropAllSandboxes } from "../../sync/account/sandbox";
import { chooseFiles } from "../../utils/chooseFiles";
import { isRecord } from "../../utils/isRecord";
import { clearedState, restoredState } from "./replacementState";

/** Far more than any device stores. Parsing a file much larger could crash the page. */
const maxBackupBytes = 50_000_000;

/** The chosen file is not a backup; the message tells the user why. */
export class BackupFileError extends Error {
  override name = "BackupFileError";
}

/**
 * Saves the tree in memory, as localStorage may lag behind it or be full. False when the user
 * dismissed the share sheet.
 */
export function exportAppState(): Promise<boolean> {
  const utcDay = new Date().toISOString().slice(0, 10).replaceAll("-", "");
  return saveFile(`kvelo-export-${utcDay}.json`, jsonText(currentState()), "application/json");
}

/** Null when the user cancels. */
export async function pickBackupFile(): Promise<{ name: string; data: object } | null> {
  const [file] = await chooseFiles({ accept: "application/json,.json" });
  if (!file) return null;
  if (file.size > maxBackupBytes) throw new BackupFileError("Soubor je na zálohu příliš velký.");
  const data = parseJson(await file.text());
  if (!isRecord(data) || !Array.isArray(data.lists) || !Array.isArray(data.stores)) {
    throw new BackupFileError("Soubor není záloha z této aplikace.");
  }
  return { name: file.name, data };
}

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    throw new BackupFileError("Soubor není platný JSON.");
  }
}

export async function restoreAppState(backup: object): Promise<void> {
  await replaceAppState(restoredState(backup, currentState()));
}

export async function resetAppState(): Promise<void> {
  if (!isPreviewMode()) await dropAllSandboxes();
  await replaceAppState(clearedState(currentState()));
}

/** Stores the tree and reloads. A failed write rejects and changes nothing. */
async function replaceAppState(state: AppState): Promise<void> {
  const before = currentState();
  appStore.set(appStateAtom, state);
  if (isPreviewMode()) return;
  if (await flushNativeMirror()) return location.reload();
  appStore.set(appStateAtom, before);
  throw new Error("The new state could not be stored");
}
