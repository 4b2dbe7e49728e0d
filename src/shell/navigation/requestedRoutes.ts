import { pathByName } from "../routes/buildPath";
import { clearListReturnPath } from "./listReturnPath";
import { openPath } from "./openPath";

declare global {
  interface WindowEventMap {
    /** Requests a navigation from outside React, for example from a tapped notification. */
    "zelvio:navigate": CustomEvent<{ route?: string; params?: unknown } | null>;
  }
}

function openRequested({ detail }: WindowEventMap["zelvio:navigate"]): void {
  if (!detail?.route) return;
  if (detail.route === "detail") clearListReturnPath();
  openPath(pathByName(detail.route, detail.params), { asksFirst: true });
}

export function openRequestedRoutes(): () => void {
  window.addEventListener("zelvio:navigate", openRequested);
  return () => window.removeEventListener("zelvio:navigate", openRequested);
}
