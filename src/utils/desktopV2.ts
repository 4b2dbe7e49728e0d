import { chosenDesktopV2, desktopV2Key } from "./desktopChoice";

const flag = chosenDesktopV2();
remember(flag);

/** Whether this page load uses desktop-v2. The inline boot script applies the same rule. */
export function isDesktopV2(): boolean {
  return flag;
}

/** Stores the choice and reloads, dropping any "v2" query parameter that would override it. */
export function setDesktopV2(on: boolean): void {
  remember(on);
  const url = new URL(location.href);
  if (!url.searchParams.has("v2")) {
    location.reload();
    return;
  }
  url.searchParams.delete("v2");
  location.replace(url);
}

function remember(on: boolean): void {
  try {
    if (on) localStorage.removeItem(desktopV2Key);
    else localStorage.setItem(desktopV2Key, "0");
  } catch {
    // Without storage the next load falls back to the default.
  }
}
