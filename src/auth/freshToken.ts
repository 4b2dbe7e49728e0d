import { waitForAuthReady } from "./authReady";
import { isLive, isRenewalDue, storedTokens } from "./oidcStorage";
import { accessTokenHolder } from "./session";

const renew = async () => (await import("./sessionKeeper")).renewSession();

/**
 * The access token for a request, null when nobody is signed in. An expired one is renewed first;
 * that rejects like any other request when the identity server is unreachable.
 */
export async function freshAccessToken(): Promise<string | null> {
  if (!accessTokenHolder.getAccessToken()) await waitForAuthReady();
  const tokens = storedTokens();
  if (tokens && !isLive(tokens)) await renew();
  else if (tokens && isRenewalDue(tokens)) renew().catch(() => {});
  return accessTokenHolder.getAccessToken();
}

const rejectionGapMs = 30_000;
let lastRejectionAt = 0;

/** After a 401 for a token that looks valid here, the identity server decides about the session. */
export function reportRejectedToken(): void {
  // The clock may have been put back since.
  const isRecent = Math.abs(Date.now() - lastRejectionAt) < rejectionGapMs;
  if (!accessTokenHolder.getAccessToken() || isRecent) return;
  lastRejectionAt = Date.now();
  renew().catch(() => {});
}
