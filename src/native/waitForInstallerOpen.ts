/** Whether the system's installer comes to the front within the time, or already is there. */
export async function waitForInstallerOpen(ms: number): Promise<boolean> {
  if (document.hidden) return true;
  const { App } = await import("@capacitor/app");
  const controller = new AbortController();
  const { signal } = controller;
  const isLeft = await new Promise<boolean>((resolve) => {
    const look = () => document.hidden && resolve(true);
    document.addEventListener("visibilitychange", look, { signal });
    // Its window may leave ours to be seen behind it: then only the pause tells.
    const listening = [
      App.addListener("pause", () => resolve(true)),
      App.addListener("appStateChange", ({ isActive }) => isActive || resolve(true)),
    ];
    signal.addEventListener("abort", () => {
      for (const listener of listening) listener.then(({ remove }) => remove()).catch(() => {});
    });
    setTimeout(() => resolve(document.hidden), ms);
  });
  controller.abort();
  return isLeft;
}
