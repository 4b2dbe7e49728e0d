/** Runs after the next paint; immediately in a hidden tab, which doesn't paint. */
export function afterPaint(run: () => void): void {
  if (document.hidden) run();
  else requestAnimationFrame(() => setTimeout(run));
}
