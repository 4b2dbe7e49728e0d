import { useEffect, useState } from "react";
import { ModalDialog } from "../../shell/sheets/ModalDialog";
import { clearPendingSocialProvider, pendingSocialProvider } from "./pendingSocialProvider";
import { providerLabel } from "./socialProviders";
import { startNativeSocialSignIn } from "./socialSignIn";
import "./NativeSocialSignInTrap.css";

/** Covers the native app while it signs in with the provider that its URL names. */
export default function NativeSocialSignInTrap() {
  const [provider] = useState(pendingSocialProvider);
  const [failure, setFailure] = useState<string | null>(null);

  useEffect(() => {
    if (!provider) return;
    // First, so that a reload doesn't start it again.
    clearPendingSocialProvider();
    startNativeSocialSignIn(provider).catch((error: unknown) => {
      console.error("[NativeSocialSignInTrap] sign-in failed", error);
      const message = error instanceof Error && error.message;
      setFailure(message || `Přihlášení přes ${providerLabel(provider)} selhalo`);
    });
  }, [provider]);

  if (!provider) return null;
  const title = failure ? "Přihlášení selhalo" : `Přihlašuji přes ${providerLabel(provider)}…`;
  return (
    <ModalDialog className="social-trap" aria-label={title}>
      <h1>{title}</h1>
      {failure && (
        <>
          <p role="alert">{failure}</p>
          <button type="button" className="btn btn--primary" onClick={() => location.replace("/")}>
            Zpět
          </button>
        </>
      )}
    </ModalDialog>
  );
}
