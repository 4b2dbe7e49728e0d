import { type SyntheticEvent, useEffect, useState } from "react";
import { useAuth } from "../../../auth/useAuth";
import { previewPagePath } from "../../../state/previewMode";

export type SignInAction = "login" | "register";

/** Sign-in and registration. After a success `busy` stays set, because the page is leaving. */
export function useSignInActions() {
  const auth = useAuth();
  const [busy, setBusy] = useState<SignInAction | null>(null);

  // Back from the sign-in page may restore this one from the back/forward cache.
  useEffect(() => {
    const reset = ({ persisted }: PageTransitionEvent) => persisted && setBusy(null);
    addEventListener("pageshow", reset);
    return () => removeEventListener("pageshow", reset);
  }, []);

  const run = (action: SignInAction) => {
    if (busy) return;
    setBusy(action);
    auth[action]().catch((error: unknown) => {
      console.warn("[welcome] sign-in did not start", error);
      setBusy(null);
    });
  };
  return { busy, run };
}

/** Submits a demo form. Its fields are for show. */
export function openPreviewLogin(event: SyntheticEvent): void {
  event.preventDefault();
  location.assign(previewPagePath);
}
