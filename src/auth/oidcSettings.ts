export const oidcClientId = "zelvio.client";
export const oidcScope = "openid profile role gender ZelvioApi.Read ZelvioApi.Write offline_access";

export const signInCallbackPath = "/authentication/callback";

/** Where the identity server sends the browser back after signing in and after a silent renewal. */
export const authCallbackPaths = [signInCallbackPath, "/authentication/silent-callback"];
