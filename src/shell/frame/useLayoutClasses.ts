import { useLayoutEffect } from "react";
import { isNativeAndroid } from "../../native/platform";

/** Sets the layout classes on the html element. */
export function useLayoutClasses(desktop: boolean, v2: boolean): void {
  useLayoutEffect(() => {
    const { classList } = document.documentElement;
    classList.toggle("is-desktop", desktop);
    classList.toggle("ds-v2", v2);
    classList.toggle("is-android", isNativeAndroid());
    // In the mobile layout `BottomNav` owns this class.
    if (desktop) classList.add("nav-off");
    return () => classList.remove("is-desktop", "ds-v2", "is-android", "nav-off");
  }, [desktop, v2]);
}
