import { appStateAtom, appStore } from "../../state/appState";
import { isPreviewMode, leavePreview } from "../../state/previewMode";
import { delay } from "../../utils/delay";
import { initialsOf } from "../../utils/initialsOf";
import { getPreviewSession } from "../calls/publicPreview";
import { initialSyncDoneAtom, startupMergeEndedAtom } from "../initialSync";
import { fetchServerState } from "../snapshot";
import { freshStateFromSnapshot } from "./freshState";

/** Safari rejects running requests when the page is being left. By then it has usually gone. */
const leavingMs = 5000;

let started = false;

/** Loads the account of a preview link into the in-memory state, once for the page's life. */
export function startPreview(): void {
  if (started || !isPreviewMode()) return;
  started = true;
  const robots = document.createElement("meta");
  robots.name = "robots";
  robots.content = "noindex, nofollow";
  document.head.append(robots);
  loadPreview().catch(async (error: unknown) => {
    console.warn("[preview] load failed", error);
    if (error instanceof TypeError) await delay(leavingMs);
    leavePreview();
  });
}

async function loadPreview(): Promise<void> {
  const { displayName, email } = await getPreviewSession();
  const snapshot = await fetchServerState();
  const name = displayName || email || "";
  const user = {
    name,
    email: email ?? "",
    initials: initialsOf(name || "AN"),
    gender: snapshot.gender ?? null,
  };
  appStore.set(appStateAtom, freshStateFromSnapshot({ mode: "preview", user }, snapshot));
  appStore.set(initialSyncDoneAtom, true);
  appStore.set(startupMergeEndedAtom, true);
}
