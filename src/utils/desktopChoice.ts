/** Narrower windows show the phone's layout. */
export const desktopQuery = "(min-width: 768px)";

export const desktopV2Key = "zelvio_desktop_v2";

/** The newer desktop design is on unless the address, or else an earlier choice, says no. */
export function chosenDesktopV2(): boolean {
  try {
    const asked = new URLSearchParams(location.search).get("v2");
    if (asked === "1" || asked === "0") return asked === "1";
    return localStorage.getItem(desktopV2Key) !== "0";
  } catch {
    return true;
  }
}
