const reloadMarkKey = "zelvio_chunk_reload";

/**
 * Fetches code when it is first needed. What fails to load is mostly what a new deployment has
 * replaced, so the app reloads, once for a streak of failures, and nothing comes back meanwhile.
 * Parts that load beside pages have a name: a page that loads well must not let them reload again.
 */
export async function loadOrReload<Code>(load: () => Promise<Code>, part = ""): Promise<Code> {
  const markKey = reloadMarkKey + part;
  try {
    const code = await load();
    clearChunkReloadMark(markKey);
    return code;
  } catch (error) {
    if (reloadOnChunkError(error, markKey)) return new Promise(() => {});
    throw error;
  }
}

/** True when the reload is under way. */
function reloadOnChunkError(error: unknown, markKey: string): boolean {
  console.error("Lazy route chunk failed to load", error);
  // Offline the reload could end on the browser's own error page and lose what was typed.
  if (navigator.onLine === false) return false;
  try {
    if (sessionStorage.getItem(markKey) !== null) {
      // Parts load at every start: without their marks, two that fail would reload it in turns.
      if (markKey === reloadMarkKey) sessionStorage.removeItem(markKey);
      return false;
    }
    sessionStorage.setItem(markKey, String(Date.now()));
  } catch {
    return false;
  }
  location.reload();
  return true;
}

function clearChunkReloadMark(markKey: string): void {
  try {
    sessionStorage.removeItem(markKey);
  } catch {
    // Without session storage there is no mark either.
  }
}
