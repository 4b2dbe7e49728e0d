const socialProviders = ["google", "facebook", "twitter", "apple"] as const;

export type SocialProvider = (typeof socialProviders)[number];

const queryKeys = ["native_social_signin", "native_google_signin"] as const;

/** The provider that the page URL asks the native app to sign in with. */
export function pendingSocialProvider(): SocialProvider | null {
  const query = new URLSearchParams(location.search);
  if (!queryKeys.some((key) => query.has(key))) return null;
  const asked = query.get(queryKeys[0])?.toLowerCase();
  return socialProviders.find((provider) => provider === asked) ?? "google";
}

export function clearPendingSocialProvider(): void {
  const url = new URL(location.href);
  for (const key of queryKeys) url.searchParams.delete(key);
  history.replaceState(history.state, "", url);
}
