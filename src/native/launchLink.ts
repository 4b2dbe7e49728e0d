const handledKey = "zelvio_launch_link";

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
  const url = (await App.getLaunchUrl())?.url;
  if (!url) {
    // Launched by its icon: the next link is a new one, even if it is the same.
    localStorage.removeItem(handledKey);
    return null;
  }
  if (url === localStorage.getItem(handledKey)) return null;
  localStorage.setItem(handledKey, url);
  return url;
}
