import { useEffect } from "react";
import { showToast } from "../state/toast";
import { finishSignIn } from "./signIn";

/** Runs on the callback paths, behind the splash, and then hands over to the app at "/". */
export default function SignInCallback() {
  useEffect(() => {
    finishSignIn()
      .catch((error: unknown) => {
        console.warn("[session] sign-in failed", error);
        showToast("Přihlášení se nezdařilo. Zkus to znovu.", { duration: 5000 });
      })
      .finally(() => {
        history.replaceState(null, "", "/");
        dispatchEvent(new PopStateEvent("popstate"));
      });
  }, []);
  return null;
}
