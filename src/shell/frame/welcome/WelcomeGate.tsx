import { useAtomValue } from "jotai";
import { useEffect, useLayoutEffect, useRef, useState } from "react";
import { isLegalRoute } from "../../../legal/consent";
import { hasPendingShareToken, isShareLinkRoute } from "../../../sharing/pendingLinks";
import { isSignedOutAtom } from "../../../state/appState";
import { framePart } from "../../framePart";
import { navigateReset } from "../../navigation/openPath";
import { useCurrentRoute } from "../../useCurrentRoute";
import "./WelcomeGate.css";

const WelcomePhone = framePart("WelcomePhone", () => import("./WelcomePhone"));
const LazyWelcomeDesktop = framePart("WelcomeDesktop", () => import("./WelcomeDesktop"));

/** Covers the app while nobody is signed in, except on shared lists and the legal pages. */
export function WelcomeGate({ v2 = false }: { v2?: boolean }) {
  const signedOut = useAtomValue(isSignedOutAtom);
  const path = useCurrentRoute()?.path;
  const isPublic = isShareLinkRoute(path) || isLegalRoute(path);
  const open = signedOut && !isPublic;

  // The screen loads when first needed, then stays mounted for its fade-out.
  const [everOpen, setEverOpen] = useState(open);
  if (open && !everOpen) setEverOpen(true);

  const wasOpen = useRef(open);
  useEffect(() => {
    const signedIn = wasOpen.current && !signedOut;
    wasOpen.current = open;
    if (signedIn && !hasPendingShareToken()) void navigateReset("/", { animate: false });
  }, [open, signedOut]);

  useLayoutEffect(() => {
    document.querySelector(".app")?.toggleAttribute("inert", open);
  }, [open]);

  const classes = ["welcome-gate", v2 && "welcome-gate--v2", open && "is-open"];
  return (
    <div className={classes.filter(Boolean).join(" ")} lang="cs" inert={!open} aria-hidden={!open}>
      {everOpen && (v2 ? <LazyWelcomeDesktop /> : <WelcomePhone />)}
    </div>
  );
}
