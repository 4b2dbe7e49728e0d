import { type ComponentProps, useLayoutEffect } from "react";
import { useIsDesktop } from "../shell/useIsDesktop";
import "./TourLayer.css";

/**
 * Covers the window and makes the app inert. It isn't a native dialog, whose top layer would hide
 * toasts, the busy edge and an update prompt that opened first.
 */
export function TourLayer({ children, ...rest }: ComponentProps<"div">) {
  const desktop = useIsDesktop();
  // biome-ignore lint/correctness/useExhaustiveDependencies: a layout change replaces the app's root
  useLayoutEffect(() => {
    const opener = document.activeElement;
    const app = document.getElementById("framework7-root");
    app?.toggleAttribute("inert", true);
    return () => {
      app?.toggleAttribute("inert", false);
      if (opener instanceof HTMLElement) opener.focus({ preventScroll: true });
    };
  }, [desktop]);

  return (
    <div className="tour-layer" lang="cs" {...rest}>
      <i className="tour-blob tour-blob--mint" />
      <i className="tour-blob tour-blob--peach" />
      <i className="tour-blob tour-blob--lavender" />
      {children}
    </div>
  );
}
