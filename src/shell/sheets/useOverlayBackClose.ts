import { RouterContext } from "framework7-react/shared/router-context.js";
import {
  type RefObject,
  useContext,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
} from "react";
import { currentPageRoute } from "../navigation/currentPageRoute";
import { watchRoute } from "../navigation/mainView";
import { type Overlay, registerOverlay } from "./overlayStack";

interface OverlayOptions extends Omit<Overlay, "close"> {
  enabled?: boolean;
}

/** Lets Back close an open overlay before anything under it. */
export function useOverlayBackClose(
  close: () => void,
  { enabled = true, refusesNavigation = () => false, inPage, closeOnEscape }: OverlayOptions = {},
): void {
  const page = useContext(RouterContext).route?.path;
  const onBack = useEffectEvent(close);
  const onNavigation = useEffectEvent(refusesNavigation);
  const registration = useRef<() => void>(undefined);

  // A passive effect, to register above a sheet from the same render, which uses a layout effect.
  useEffect(() => {
    if (!enabled) return;
    const begin = () => {
      registration.current ??= registerOverlay({
        close: () => onBack(),
        refusesNavigation: (goOn) => onNavigation(goOn),
        inPage,
        closeOnEscape,
      });
    };
    if (page === undefined) {
      begin();
      return;
    }
    // A page stays mounted under the next one, so its overlay counts only while it is current.
    return watchRoute((router) => {
      if (page === currentPageRoute(router)?.path) begin();
      else end(registration);
    });
  }, [enabled, page, inPage, closeOnEscape]);

  // A layout effect, so that a navigation in the same tick finds the overlay gone.
  useLayoutEffect(() => (enabled ? () => end(registration) : undefined), [enabled]);
}

function end(registration: RefObject<(() => void) | undefined>): void {
  registration.current?.();
  registration.current = undefined;
}
