import { useEffect, useRef, useState } from "react";
import { isNativeApp } from "../../native/platform";
import { geolocationPermission, type PositionFix, webGeolocation } from "../../native/webLocation";
import { readLastMapPosition } from "../lastPosition";
import { type Fix, rememberFix } from "../ownFix";

const firstFixWaitMs = 1200;

/** Gets one position fix without a permission prompt. Returns the function that cancels it. */
function watchQuietly(onDone: (position?: PositionFix) => void): () => void {
  const service = webGeolocation();
  let watchId: number | undefined;
  let active = true;
  const cancel = () => {
    active = false;
    if (watchId !== undefined) service?.clearWatch(watchId);
  };
  const finish = (position?: PositionFix) => {
    if (active) onDone(position);
    cancel();
  };
  Promise.resolve(isNativeApp() ? null : geolocationPermission()).then((permission) => {
    if (!service || !active || permission === "prompt") return finish();
    const options = { enableHighAccuracy: false, timeout: 10_000, maximumAge: 60_000 };
    watchId = service.watchPosition(finish, () => finish(), options);
    if (!active) cancel();
  });
  return cancel;
}

/** With `wait` and no stored position, the map is held back a moment for the first fix. */
export function useFirstFix({ wait }: { wait: boolean }) {
  const [lastPosition] = useState(readLastMapPosition);
  const [fix, setFix] = useState<Fix | null>(null);
  const [waiting, setWaiting] = useState(wait && !lastPosition && webGeolocation() !== null);
  const cancelWatch = useRef(() => {});

  useEffect(() => {
    const timer = setTimeout(() => setWaiting(false), firstFixWaitMs);
    cancelWatch.current = watchQuietly((position) => {
      if (position) setFix(rememberFix(position));
      setWaiting(false);
    });
    return () => {
      clearTimeout(timer);
      cancelWatch.current();
    };
  }, []);

  return {
    lastPosition,
    fix,
    waiting,
    cancelWatch: () => cancelWatch.current(),
    setPosition: (position: PositionFix) => setFix(rememberFix(position)),
  };
}
