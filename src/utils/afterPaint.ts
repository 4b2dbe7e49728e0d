/** Runs once the changes made so far are on the screen; at once while nothing is being drawn. */
export function afterPaint(run: () => void): void {
  if (document.hidden) run();
  else requestAnimationFrame(() => setTimeout(run));
}
