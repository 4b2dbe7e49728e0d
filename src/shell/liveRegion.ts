const announcementMs = 5000;

/**
 * Holds all toasts. It is in index.html, because screen readers may skip a live region that comes
 * with its text.
 */
export const liveRegion = () => document.getElementById("live-region") ?? document.body;

/** Tells screen readers what everybody else sees, without a toast. */
export function announce(text: string): void {
  const line = document.createElement("p");
  line.className = "sr-only";
  line.textContent = text;
  liveRegion().append(line);
  setTimeout(() => line.remove(), announcementMs);
}
