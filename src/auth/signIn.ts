import { restoreTextZoom } from "../native/textZoom";
import { stopChunkReloads } from "../shell/routes/chunkReload";
import { appStore, themeAtom } from "../state/appState";
import { networkAtom } from "../state/network";
import { clearPreviewToken } from "../state/previewMode";
import { showToast } from "../state/toast";
import { isStorageBlocked } from "../utils/blockedStorage";
import { exchangeCode, prepareLogin } from "./oidcClient";
import { storedTokens } from "./oidcStorage";
import { clearRegisterIntent, markRegisterIntent } from "./registerIntent";
import { publishTokens } from "./session";
import { signInFromProfile } from "./sessionKeeper";
import { storeOidcSession } from "./storeOidcSession";

/** Leaves the page for the identity server's sign-in or registration. */
export async function startSignIn(purpose: "login" | "register"): Promise<void> {
  // With the discovery document at hand, the navigation would end on the browser's error page.
  if (!appStore.get(networkAtom).connected) throw new Error("Signing in needs a connection");
  if (isStorageBlocked()) {
    showToast("Prohlížeč blokuje cookies a ukládání dat. Povol je a přihlas se znovu.", {
      duration: 6000,
    });
    throw new Error("Signing in needs storage");
  }
  const theme = appStore.get(themeAtom);
  const url = await prepareLogin({
    prompt: "login",
    ...(purpose === "register" && { acr_values: "register" }),
    zv_theme: theme === "dark" || theme === "glass" ? theme : "light",
  });
  if (purpose === "register") markRegisterIntent();
  else clearRegisterIntent();
  // Or the user would return to the preview.
  clearPreviewToken();
  stopChunkReloads();
  await restoreTextZoom().catch(() => {});
  location.assign(url);
}

/** Turns the callback URL into a session. */
export async function finishSignIn(): Promise<void> {
  const granted = await exchangeCode(new URL(location.href));
  if (!granted) return;
  await storeOidcSession(granted.reply, granted.extras);
  publishTokens(storedTokens());
  // Awaited here so that the welcome doesn't flash. After a failure the session keeper tries again.
  await signInFromProfile().catch((error) => console.warn("[session] profile failed", error));
}
