const reloadMarkKey = "zelvio_chunk_reload";

/**
 * A page that fails to load is mostly one that a new deployment has replaced, so the app reloads,
 * once for a streak of failures. True when the reload is under way.
 */
export function reloadOnChunkError(error: unknown): boolean {
  console.error("Lazy route chunk failed to load", error);
  // Offline the reload could end on the browser's own error page and lose what was typed.
  if (navigator.onLine === false) return false;
  try {
    if (sessionStorage.getItem(reloadMarkKey) !== null) {
      sessionStorage.removeItem(reloadMarkKey);
      return false;
    }
    sessionStorage.setItem(reloadMarkKey, String(Date.now()));
  } catch {
    return false;
  }
  location.reload();
  return true;
}

export function clearChunkReloadMark(): void {
  try {
    sessionStorage.removeItem(reloadMarkKey);
  } catch {
    // Without session storage there is no mark either.
  }
}
