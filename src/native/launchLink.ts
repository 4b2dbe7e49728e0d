const handledKey = "zelvio_launch_link";

let link: Promise<string | null> | undefined;

/**
 * The address that launched the app from a link, for this page load only: the shell gives the same
 * one again after a reload, and a link from the morning must not open in the evening.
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
