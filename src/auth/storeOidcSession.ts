import { isRecord } from "../utils/isRecord";
import { flushOidcMirror } from "./oidcMirror";
import { oidcScope } from "./oidcSettings";
import {
  type Claims,
  oidcLoginKey,
  oidcSessionKey,
  oidcStorage,
  type SessionTokens,
} from "./oidcStorage";

/** What the token endpoint answers. */
export interface TokenReply {
  access_token: string;
  id_token?: string;
  refresh_token?: string;
  expires_in?: number;
}

const defaultLifetimeSeconds = 3600;

function decodeJwtPayload(token = ""): Claims {
  try {
    const base64 = (token.split(".")[1] ?? "").replaceAll("-", "+").replaceAll("_", "/");
    const bytes = Uint8Array.from(atob(base64), (char) => char.charCodeAt(0));
    const claims: unknown = JSON.parse(new TextDecoder().decode(bytes));
    return isRecord(claims) ? claims : {};
  } catch {
    return {};
  }
}

export function storeTokens(reply: TokenReply): void {
  const now = Math.floor(Date.now() / 1000);
  const tokens: SessionTokens = {
    accessToken: reply.access_token,
    accessTokenPayload: decodeJwtPayload(reply.access_token),
    idToken: reply.id_token,
    idTokenPayload: decodeJwtPayload(reply.id_token),
    refreshToken: reply.refresh_token,
    expiresAt: now + (reply.expires_in || defaultLifetimeSeconds),
    issuedAt: now,
  };
  oidcStorage().setItem(oidcSessionKey, JSON.stringify({ tokens, status: null }));
}

/** Stores the session of a new sign-in. Resolves when the mirror has it too. */
export async function storeOidcSession(
  reply: TokenReply,
  extras: Record<string, string> = {},
): Promise<void> {
  storeTokens(reply);
  const login = { callbackPath: `${location.origin}/`, extras, scope: oidcScope };
  oidcStorage().setItem(oidcLoginKey, JSON.stringify(login));
  await flushOidcMirror();
}
