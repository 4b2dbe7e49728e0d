const handledKey = "zelvio_launch_link";

let link: Promise<string | null> | undefined;

/**
 * The URL that launched the app, reported only once: Capacitor returns the same one after every
 * reload, which would reopen an old link.
 */
export function launchLink(): Promise<string | null> {
  link ??= readNewLink();
  return link;
}

async function readNewLink(): Promise<string | null> {
  const { App } = await import("@capacitor/app");
  const launch = await App.getLaunchUrl();
  if (!launch?.url || launch.url === sessionStorage.getItem(handledKey)) return null;
  sessionStorage.setItem(handledKey, launch.url);
  return launch.url;
}
