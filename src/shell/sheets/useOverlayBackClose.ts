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
import { registerOverlay } from "./overlayStack";

/** Lets Back close an open overlay before anything under it. */
export function useOverlayBackClose(close: () => void, { enabled = true } = {}): void {
  const page = useContext(RouterContext).route?.path;
  const onBack = useEffectEvent(close);
  const registration = useRef<() => void>(undefined);

  // After the sheets that are drawn with it: those register before the frame is painted.
  useEffect(() => {
    if (!enabled) return;
    const begin = () => {
      registration.current ??= registerOverlay(() => onBack());
    };
    if (page === undefined) {
      begin();
      return;
    }
    // A page stays drawn under the next one, and its overlays with it.
    return watchRoute((router) => {
      if (page === currentPageRoute(router)?.path) begin();
      else end(registration);
    });
  }, [enabled, page]);

  // At once, so that a navigation of the same moment finds it gone.
  useLayoutEffect(() => (enabled ? () => end(registration) : undefined), [enabled]);
}

function end(registration: RefObject<(() => void) | undefined>): void {
  registration.current?.();
  registration.current = undefined;
}
