/** The new size is reported a moment after "orientationchange". */
const rotationDelayMs = 250;

/**
 * Keeps the usable height of the window in `--app-vh`. It doesn't shrink while the width stays, so
 * that an on-screen keyboard leaves the layout alone.
 */
export function trackAppHeight(): () => void {
  let width = 0;
  let height = 0;

  function update(forced: boolean): void {
    const rotated = forced || window.innerWidth !== width;
    width = window.innerWidth;
    if (window.innerHeight <= (rotated ? 0 : height)) return;
    height = window.innerHeight;
    document.documentElement.style.setProperty("--app-vh", `${height}px`);
  }

  const stop = new AbortController();
  const { signal } = stop;
  update(true);
  window.addEventListener("resize", () => update(false), { signal });
  window.addEventListener(
    "orientationchange",
    () => {
      update(true);
      setTimeout(() => signal.aborted || update(true), rotationDelayMs);
    },
    { signal },
  );
  return () => stop.abort();
}
