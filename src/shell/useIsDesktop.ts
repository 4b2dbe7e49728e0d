import { useSyncExternalStore } from "react";
import { isNativeApp } from "../native/platform";

const query = "(min-width: 768px)";

/** The phone layout can be forced by hand with a class on the page. */
function neverDesktop(): boolean {
  return isNativeApp() || document.documentElement.classList.contains("force-mobile");
}

function subscribe(onChange: () => void): () => void {
  if (neverDesktop()) return () => {};
  const media = matchMedia(query);
  media.addEventListener("change", onChange);
  return () => media.removeEventListener("change", onChange);
}

export function useIsDesktop(): boolean {
  return useSyncExternalStore(subscribe, () => !neverDesktop() && matchMedia(query).matches);
}
