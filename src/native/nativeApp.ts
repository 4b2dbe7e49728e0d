import { isLaunchEvent } from "./launchLink";

interface NativeAppEvents {
  /** The Android Back button. */
  back: () => void;
  /** The app went to the background, where it may be killed without further notice. */
  left: () => void;
  /** A deep link opened the running app. */
  opened: (url: string) => void;
}

/** Subscribes to the app lifecycle events until the signal aborts. */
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
    App.addListener("appUrlOpen", ({ url }) => {
      if (!isLaunchEvent(url)) events.opened(url);
    }),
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
