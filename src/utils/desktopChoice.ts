/** Narrower windows use the mobile layout. */
export const desktopQuery = "(min-width: 768px)";

export const desktopV2Key = "zelvio_desktop_v2";

/** Desktop-v2 is on unless the query string, or else a stored choice, turns it off. */
export function chosenDesktopV2(): boolean {
  try {
    const asked = new URLSearchParams(location.search).get("v2");
    if (asked === "1" || asked === "0") return asked === "1";
    return localStorage.getItem(desktopV2Key) !== "0";
  } catch {
    return true;
  }
}
