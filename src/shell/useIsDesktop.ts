import { useSyncExternalStore } from "react";
import { isNativeApp } from "../native/platform";
import { desktopQuery } from "../utils/desktopChoice";

/** The phone layout can be forced by hand with a class on the page. */
function neverDesktop(): boolean {
  return isNativeApp() || document.documentElement.classList.contains("force-mobile");
}

function subscribe(onChange: () => void): () => void {
  if (neverDesktop()) return () => {};
  const media = matchMedia(desktopQuery);
  media.addEventListener("change", onChange);
  return () => media.removeEventListener("change", onChange);
}

export function useIsDesktop(): boolean {
  return useSyncExternalStore(subscribe, () => !neverDesktop() && matchMedia(desktopQuery).matches);
}
