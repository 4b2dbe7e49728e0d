interface NativeAppEvents {
  /** The phone's own Back. */
  back: () => void;
  /** The user has left the app; the phone may end it without another word. */
  left: () => void;
  /** A link opened the app while it ran. */
  opened: (url: string) => void;
}

/** Listens to the phone until the signal ends it. */
export async function listenToNativeApp(
  events: NativeAppEvents,
  signal: AbortSignal,
): Promise<void> {
  const { App } = await import("@capacitor/app");
  const listening = [
    App.addListener("backButton", events.back),
    App.addListener("appStateChange", ({ isActive }) => {
      if (!isActive) events.left();
    }),
    App.addListener("pause", events.left),
    App.addListener("appUrlOpen", ({ url }) => events.opened(url)),
  ];
  const listeners = await Promise.all(listening);
  const end = () => {
    for (const listener of listeners) listener.remove();
  };
  if (signal.aborted) end();
  else signal.addEventListener("abort", end);
}

export async function exitNativeApp(): Promise<void> {
  const { App } = await import("@capacitor/app");
  await App.exitApp();
}
