import { beforeEach, expect, it, vi } from "vitest";
import { nativeStorageSet } from "../../native/keyValueStore";
import { socialLogin } from "../../native/socialLogin";
import { storedTokens } from "../oidcStorage";
import { pendingSocialProvider, type SocialProvider } from "./pendingSocialProvider";
import { startNativeSocialSignIn } from "./socialSignIn";

vi.mock("../../native/platform", () => ({ isNativeApp: () => true }));
vi.mock("../../native/keyValueStore");
vi.mock("../../native/socialLogin", () => ({
  socialLogin: { initialize: async () => {}, login: vi.fn() },
}));
vi.hoisted(() => {
  for (const name of ["GOOGLE_CLIENT_ID", "FACEBOOK_APP_ID", "TWITTER_CLIENT_ID"]) {
    vi.stubEnv(`VITE_${name}`, "configured");
  }
});

const fetched = vi.fn<typeof fetch>();
const providerLogin = vi.mocked(socialLogin.login);

beforeEach(() => {
  localStorage.clear();
  vi.stubGlobal("fetch", fetched);
  vi.spyOn(location, "replace").mockImplementation(() => {});
  providerLogin.mockResolvedValue({ result: { idToken: "id", accessToken: "access" } });
});

it.each([
  ["?native_social_signin=TWITTER", "twitter"],
  ["?native_social_signin=", "google"],
  ["?native_google_signin=facebook", "google"],
  ["?other", null],
])("reads %s", (query, provider) => {
  history.replaceState(null, "", `/${query}`);
  expect(pendingSocialProvider()).toBe(provider);
});

it.each<[SocialProvider, object, string]>([
  ["google", { idToken: "g" }, "grant_type=google_token&id_token=g"],
  ["facebook", { accessToken: { token: "f" } }, "provider=Facebook&access_token=f"],
  ["twitter", { accessToken: "x" }, "grant_type=external_token&provider=Twitter&access_token=x"],
])("trades the token of %s for a session", async (provider, result, grant) => {
  const claims = { sub: "s1", name: "Žofie Řeháková?>" };
  const jwt = `header.${Buffer.from(JSON.stringify(claims)).toString("base64url")}.signature`;
  providerLogin.mockResolvedValue({ result });
  fetched.mockResolvedValue(Response.json({ access_token: jwt, id_token: "opaque" }));
  await startNativeSocialSignIn(provider);

  expect(fetched.mock.lastCall?.[1]?.body).toMatch(RegExp(`^client_id=zelvio.client&.*${grant}$`));
  const { accessTokenPayload, idTokenPayload, expiresAt = 0, issuedAt = 0 } = storedTokens() ?? {};
  expect([accessTokenPayload, idTokenPayload, expiresAt - issuedAt]).toEqual([claims, {}, 3600]);
  expect(nativeStorageSet).toHaveBeenCalledWith(
    "zelvio_oidc:oidc.default",
    localStorage.getItem("oidc.default"),
  );
  expect(location.replace).toHaveBeenCalledWith("/");
});

it.each([
  [{ code: 10, message: "cancelled by user" }, "chybě v nastavení u poskytovatele"],
  [{ code: "USER_CANCELLED" }, "Přihlašovací okno se zavřelo."],
  [{ message: "No network" }, "No network"],
])("explains the provider's failure %o", async (failure, text) => {
  providerLogin.mockRejectedValue(Object.assign(new Error(), failure));
  await expect(startNativeSocialSignIn("google")).rejects.toThrow(text);
});

it.each([
  ["external_login_link_required", "Propojení X potvrď odkazem"],
  [
    '{"error_description":"external_login_link_required","message":"Potvrď e-mail."}',
    "Potvrď e-mail. Po potvrzení se znovu přihlas stejným tlačítkem.",
  ],
  ['{"error_description":"requires_two_factor"}', "Účet má zapnuté dvoufázové ověření."],
  ['{"error_description":"requires_two_factor","message":"Zadej kód."}', /^Zadej kód\.$/],
  ["nope", "Výměna tokenu selhala (400): nope"],
])("explains the refusal %s and stores nothing", async (body, text) => {
  fetched.mockResolvedValue(new Response(body, { status: 400 }));
  await expect(startNativeSocialSignIn("twitter")).rejects.toThrow(text);
  expect(localStorage).toHaveLength(0);
});

it("needs a configured provider and its token", async () => {
  await expect(startNativeSocialSignIn("apple")).rejects.toThrow("Apple ještě není nastavené");
  providerLogin.mockResolvedValue({});
  await expect(startNativeSocialSignIn("google")).rejects.toThrow("nevrátil ID token");
});
