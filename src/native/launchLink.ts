const handledKey = "zelvio_launch_link";

let launchUrl: string | undefined;
let link: Promise<string | null> | undefined;

/**
 * The URL that launched the app, reported only once: Capacitor returns the same one after a reload,
 * and also when Android has ended the app in the background and restores it, even days later.
 */
export function launchLink(): Promise<string | null> {
  link ??= readNewLink();
  return link;
}

async function readNewLink(): Promise<string | null> {
  const { App } = await import("@capacitor/app");
  launchUrl = (await App.getLaunchUrl())?.url;
  if (!launchUrl) {
    // Launched by its icon: the next link is a new one, even if it is the same.
    localStorage.removeItem(handledKey);
    return null;
  }
  if (launchUrl === localStorage.getItem(handledKey)) return null;
  try {
    localStorage.setItem(handledKey, launchUrl);
  } catch {
    // The storage is full.
  }
  return launchUrl;
}

/**
 * Whether an "appUrlOpen" event only repeats the launch: Capacitor also sends the launch URL to the
 * first listener after a start. The mark in sessionStorage outlives a reload, but not the process.
 */
export function isLaunchEvent(url: string): boolean {
  if (url !== launchUrl || sessionStorage.getItem(handledKey)) return false;
  sessionStorage.setItem(handledKey, url);
  return true;
}
