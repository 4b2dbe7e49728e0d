import { useEffect, useState } from "react";
import { getLocation, locationErrorText } from "../../native/location";
import { isNativeApp } from "../../native/platform";
import { geolocationPermission } from "../../native/webLocation";
import { showToast } from "../../state/toast";
import { readLastMapPosition } from "../lastPosition";
import { type Fix, rememberFix } from "../ownFix";

/** Locates the device on mount only if that needs no permission prompt, and on request. */
export function useOwnPosition() {
  const [lastPosition] = useState(readLastMapPosition);
  const [fix, setFix] = useState<Fix | null>(null);
  const [locating, setLocating] = useState(false);
  const [askedFix, setAskedFix] = useState<Fix | null>(null);

  useEffect(() => {
    let mounted = true;
    geolocationPermission().then(async (permission) => {
      if (permission !== "granted" || !mounted) return;
      const position = await getLocation().catch(() => null);
      if (position && mounted) setFix(rememberFix(position));
    });
    return () => {
      mounted = false;
    };
  }, []);

  async function locate(): Promise<void> {
    if (locating) return;
    setLocating(true);
    try {
      const found = rememberFix(await getLocation());
      setFix(found);
      setAskedFix(found);
    } catch (failure) {
      showToast(locationErrorText(failure, { native: isNativeApp() }));
    }
    setLocating(false);
  }

  return { lastPosition, fix, askedFix, locating, locate };
}
