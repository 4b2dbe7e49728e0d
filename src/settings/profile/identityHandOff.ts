import { freshAccessToken } from "../../auth/freshToken";
import { restoreTextZoom } from "../../native/textZoom";
import { buildConfig } from "../../state/buildConfig";
import { showToast } from "../../state/toast";
import { withDeadline } from "../../utils/deadline";
import { isRecord } from "../../utils/isRecord";

const timeoutMs = 15_000;

interface IdentityAccountPage {
  pagePath: string;
  /** Trades the access token for a cookie of the identity server. */
  sessionPath: string;
  /** Completes "Nepodařilo se připravit …". */
  subject: string;
}

export const biometricsPage: IdentityAccountPage = {
  pagePath: "/account/biometrics",
  sessionPath: "/api/fido/establish-session",
  subject: "biometriku",
};

export const twoFactorPage: IdentityAccountPage = {
  pagePath: "/account/two-factor-setup",
  sessionPath: "/api/two-factor/establish-session",
  subject: "dvoufázové ověření",
};

/** Leaves the app for a security page of the identity server, or shows in a toast why it can't. */
export async function openIdentityAccountPage(
  page: IdentityAccountPage,
  returnPath: string,
  theme: string | undefined,
): Promise<void> {
  const refusal = await withDeadline(establishSession(page), timeoutMs, "identity hand-off").catch(
    () => "Nepodařilo se spojit s přihlašovacím serverem",
  );
  if (refusal) return showToast(refusal);
  const query = new URLSearchParams({
    ReturnUrl: location.origin + returnPath,
    zv_theme: theme === "dark" || theme === "glass" ? theme : "light",
  });
  await restoreTextZoom().catch(() => {});
  location.assign(`${buildConfig.IDENTITY_PROXY}${page.pagePath}?${query}`);
}

/** Resolves with the text of a refusal, or null. Without a token the page asks for a sign-in itself. */
async function establishSession({ sessionPath, subject }: IdentityAccountPage) {
  const token = await freshAccessToken();
  if (!token) return null;
  const response = await fetch(buildConfig.IDENTITY_PROXY + sessionPath, {
    method: "POST",
    credentials: "include",
    headers: { Accept: "application/json", Authorization: `Bearer ${token}` },
  });
  const reply: unknown = await response.json().catch(() => null);
  const { status, errorMessage } = isRecord(reply) ? reply : {};
  if (response.ok && status === "ok") return null;
  return (typeof errorMessage === "string" && errorMessage) || `Nepodařilo se připravit ${subject}`;
}
