let hasAsked = false;

/**
 * Asks the browser, once per page load, not to evict this site's data by itself: Safari does so after
 * seven days of use without a visit.
 */
export function askForPersistentStorage(): void {
  if (hasAsked) return;
  hasAsked = true;
  navigator.storage?.persist?.().catch(() => {});
}
