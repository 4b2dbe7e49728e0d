const storageKey = "zelvio_desktop_v2";

function readFlag(): boolean {
  if (typeof window === "undefined") return true;
  try {
    const asked = new URLSearchParams(location.search).get("v2");
    if (asked === "1") localStorage.removeItem(storageKey);
    if (asked === "0") localStorage.setItem(storageKey, "0");
    return localStorage.getItem(storageKey) !== "0";
  } catch {
    return true;
  }
}

const flag = readFlag();

/** Whether this page load uses the newer desktop design; the page script decides by the same rule. */
export function isDesktopV2(): boolean {
  return flag;
}

/** Remembers the choice and loads the page again, without a "v2" in the address that would undo it. */
export function setDesktopV2(on: boolean): void {
  try {
    if (on) localStorage.removeItem(storageKey);
    else localStorage.setItem(storageKey, "0");
  } catch {
    // Without storage the next load falls back to the default.
  }
  const address = new URL(location.href);
  if (!address.searchParams.has("v2")) {
    location.reload();
    return;
  }
  address.searchParams.delete("v2");
  location.replace(address);
}
