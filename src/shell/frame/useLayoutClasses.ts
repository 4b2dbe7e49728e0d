import { useLayoutEffect } from "react";
import { isNativeAndroid } from "../../native/platform";

/** Tells the stylesheets which layout stands. */
export function useLayoutClasses(desktop: boolean, v2: boolean): void {
  useLayoutEffect(() => {
    const { classList } = document.documentElement;
    classList.toggle("is-desktop", desktop);
    classList.toggle("ds-v2", v2);
    classList.toggle("is-android", isNativeAndroid());
    // On the phone this one belongs to the bottom bar, which has set it before.
    if (desktop) classList.add("nav-off");
    return () => classList.remove("is-desktop", "ds-v2", "is-android", "nav-off");
  }, [desktop, v2]);
}
