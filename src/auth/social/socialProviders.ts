import { buildConfig } from "../../state/buildConfig";
import { isRecord } from "../../utils/isRecord";
import type { SocialProvider } from "./pendingSocialProvider";

const twitterScopes = ["users.read", "tweet.read", "users.email"];

const labels = { google: "Google", facebook: "Facebook", twitter: "X", apple: "Apple" };

export const providerLabel = (provider: SocialProvider) => labels[provider];

/** The plugin's settings. A provider without a client id takes no part. */
export const socialLoginSettings: Partial<Record<SocialProvider, object>> = {
  ...(buildConfig.GOOGLE_CLIENT_ID && { google: { webClientId: buildConfig.GOOGLE_CLIENT_ID } }),
  ...(buildConfig.FACEBOOK_APP_ID && {
    facebook: {
      appId: buildConfig.FACEBOOK_APP_ID,
      clientToken: buildConfig.FACEBOOK_CLIENT_TOKEN,
    },
  }),
  ...(buildConfig.TWITTER_CLIENT_ID && {
    twitter: {
      clientId: buildConfig.TWITTER_CLIENT_ID,
      redirectUrl: buildConfig.TWITTER_REDIRECT_URL,
      defaultScopes: twitterScopes,
    },
  }),
  ...(buildConfig.APPLE_CLIENT_ID && {
    apple: { clientId: buildConfig.APPLE_CLIENT_ID, redirectUrl: buildConfig.APPLE_REDIRECT_URL },
  }),
};

export const providerLoginOptions: Record<SocialProvider, object> = {
  google: { scopes: ["profile", "email"] },
  facebook: { permissions: ["email", "public_profile"] },
  twitter: { scopes: twitterScopes },
  apple: { scopes: ["email", "name"] },
};

/** The form fields that trade the provider's token for the app's own. */
export function buildTokenGrant(
  provider: SocialProvider,
  { idToken, identityToken, accessToken, token }: Record<string, unknown>,
): Record<string, string> {
  const required = (value: unknown, kind: string) => {
    if (!value) throw new Error(`${providerLabel(provider)} Sign-In nevrátil ${kind}`);
    return String(value);
  };
  if (provider === "google") {
    return { grant_type: "google_token", id_token: required(idToken, "ID token") };
  }
  const grant_type = "external_token";
  if (provider === "apple") {
    const id_token = required(idToken || identityToken, "ID token");
    return { grant_type, provider: "Apple", id_token };
  }
  const given = (isRecord(accessToken) ? accessToken.token : accessToken) || token;
  return {
    grant_type,
    provider: provider === "facebook" ? "Facebook" : "Twitter",
    access_token: required(given, "access token"),
  };
}
