import { decodeJwt, jwtVerify } from "jose";
import Provider, { type KoaContextWithOIDC as Context, errors } from "oidc-provider";
import { isRecord } from "../../src/utils/isRecord.ts";
import type { Backend } from "../backend.ts";
import { readBody } from "../http.ts";
import { type Account, accounts, addAccount } from "../records/accounts.ts";
import { found, Refusal } from "../refusal.ts";
import { type Refused, sendAsset, sendPage, signInContent } from "./pages.ts";
import { answerSecurity, isSecurityPath } from "./securityPages.ts";
import { register, signIn } from "./signIn.ts";
import { adapterFor, keptSecrets, removeExpired } from "./store.ts";

/** The service worker must leave navigations to these paths to the network. */
export const identityPaths = /^\/(connect|\.well-known)\//;

const clientId = "zelvio.client";
const scope = "openid profile role gender ZelvioApi.Read ZelvioApi.Write offline_access";
const api = { scope, audience: "zelvio.api", accessTokenFormat: "jwt" } as const;
const socialGrants = ["google_token", "external_token"];
const signInPath = "/connect/sign-in/";
const formLimit = 16 * 1024;
const hour = 3600;
const year = 365 * 24 * hour;

/** OpenID Connect with the sign-in page, on the origin that also serves the app. */
export function createIdentity({ db, origin, switches }: Backend, offersSamples: boolean) {
  removeExpired(db);
  const { signingKey, cookieKey } = keptSecrets(db);
  const publicKey = { ...signingKey, d: undefined };

  function activeAccount(userId: string | undefined): Account | undefined {
    const account = accounts(db).find("userId", userId ?? "");
    return account?.isSample && !offersSamples ? undefined : account;
  }

  /** The account behind an access token; none for a forged or expired one, or a deleted account. */
  async function accountOf(bearer: string | null | undefined): Promise<Account | undefined> {
    const token = bearer?.replace(/^Bearer /i, "") ?? "";
    const expected = { issuer: origin, audience: api.audience, algorithms: ["ES256"] };
    return jwtVerify(token, publicKey, expected)
      .then(({ payload }) => activeAccount(payload.sub))
      .catch(() => undefined);
  }

  const provider: Provider = new Provider(origin, {
    adapter: (kind) => adapterFor(db, kind),
    jwks: { keys: [signingKey] },
    cookies: { keys: [cookieKey] },
    clients: [
      {
        client_id: clientId,
        token_endpoint_auth_method: "none",
        grant_types: ["authorization_code", "refresh_token", ...socialGrants],
        redirect_uris: ["callback", "silent-callback"].map(
          (path) => `${origin}/authentication/${path}`,
        ),
      },
    ],
    clientDefaults: { id_token_signed_response_alg: "ES256" },
    scopes: scope.split(" "),
    extraParams: ["zv_theme"],
    routes: {
      authorization: "/connect/authorize",
      token: "/connect/token",
      revocation: "/connect/revocation",
      jwks: "/connect/jwks",
    },
    discovery: {
      userinfo_endpoint: `${origin}/connect/userinfo`,
      end_session_endpoint: `${origin}/connect/endsession`,
    },
    features: {
      devInteractions: { enabled: false },
      pushedAuthorizationRequests: { enabled: false },
      revocation: { enabled: true, allowedPolicy: () => true },
      // There is no session to end, so the built-in confirmation page has nothing to ask.
      rpInitiatedLogout: { enabled: false },
      // Only a token for a resource is a JWT, and the built-in userinfo refuses such tokens.
      resourceIndicators: { defaultResource: () => origin, getResourceServerInfo: () => api },
      userinfo: { enabled: false },
    },
    interactions: { url: (_, { uid }) => signInPath + uid },
    findAccount: (_, sub) => activeAccount(sub) && { accountId: sub, claims: () => ({ sub }) },
    loadExistingGrant: ({ oidc }) => grantAll(oidc.session?.accountId),
    clientBasedCORS: (_, from) => from === origin,
    // The provider drops "offline_access" from a request without prompt=consent.
    issueRefreshToken: () => true,
    expiresWithSession: () => false,
    rotateRefreshToken: () => Boolean(switches.rotatesRefreshTokens),
    ttl: {
      AccessToken: hour,
      IdToken: hour,
      Interaction: hour,
      Session: hour,
      Grant: year,
      RefreshToken: year,
    },
    renderError: (ctx) =>
      sendPage(ctx, {
        title: "Přihlášení se nepovedlo",
        content: `<p class="hint">Odkaz neplatí nebo vypršel. <a href="/">Zpět do aplikace</a></p>`,
      }),
  });

  /** The app is our own, so it is granted everything and there is no consent page. */
  async function grantAll(accountId: string | undefined) {
    const grant = new provider.Grant({ clientId, accountId });
    grant.addOIDCScope(scope);
    grant.addResourceScope(origin, scope);
    await grant.save();
    return grant;
  }

  /** Signs in without the page. */
  async function issueTokens(accountId: string) {
    const client = found(await provider.Client.find(clientId));
    const grantId = (await grantAll(accountId)).jti;
    const common = { client, accountId, grantId, gty: "direct", scope };
    const resourceServer = new provider.ResourceServer(origin, api);
    const idToken = new provider.IdToken({}, { client });
    idToken.set("sub", accountId);
    return {
      access_token: await new provider.AccessToken({ ...common, resourceServer }).save(),
      refresh_token: await new provider.RefreshToken({ ...common, resource: origin }).save(),
      id_token: await idToken.issue({ use: "idtoken" }),
      token_type: "Bearer",
      expires_in: hour,
    };
  }

  /** What the app keeps in its storage after signing in as this user, by key. */
  async function sessionOf(userId: string): Promise<Record<string, string>> {
    const issued = await issueTokens(userId);
    const accessTokenPayload = decodeJwt(issued.access_token);
    const tokens = {
      accessToken: issued.access_token,
      accessTokenPayload,
      idToken: issued.id_token,
      idTokenPayload: decodeJwt(issued.id_token),
      refreshToken: issued.refresh_token,
      expiresAt: accessTokenPayload.exp,
      issuedAt: accessTokenPayload.iat,
    };
    return {
      "oidc.default": JSON.stringify({ tokens, status: null }),
      "oidc.login.default": JSON.stringify({ callbackPath: `${origin}/`, extras: {}, scope }),
    };
  }

  /** Nothing here can verify a social network's token, so only those that a test names are good. */
  async function exchangeSocialToken(ctx: Context): Promise<void> {
    const { id_token, access_token } = ctx.oidc.params ?? {};
    const email = new Map(Object.entries(switches.socialTokens ?? {})).get(
      String(id_token ?? access_token),
    );
    if (!email) throw new errors.InvalidGrant("unknown social token");
    const account = accounts(db).find("email", email) ?? addAccount(db, { name: email, email });
    if (account.passwordHash) {
      throw new errors.CustomOIDCProviderError("invalid_grant", "external_login_link_required");
    }
    ctx.body = await issueTokens(account.userId);
  }
  for (const grant of socialGrants) {
    provider.registerGrantType(grant, exchangeSocialToken, [
      "provider",
      "id_token",
      "access_token",
    ]);
  }

  async function answerUserInfo(ctx: Context): Promise<void> {
    const account = await accountOf(ctx.get("authorization"));
    ctx.set("Cache-Control", "no-store");
    if (!account) {
      ctx.status = 401;
      ctx.set("WWW-Authenticate", 'Bearer error="invalid_token"');
      return;
    }
    const { userId: sub, name, email, gender } = account;
    const [given_name, ...rest] = name.split(" ");
    const family_name = rest.join(" ");
    ctx.body = { sub, name, given_name, family_name, email, preferred_username: email, gender };
  }

  async function answerSignInPage(ctx: Context): Promise<void> {
    const started = await provider.interactionDetails(ctx.req, ctx.res).catch(() => null);
    // The page was left open for too long, or reached by going back.
    if (!started) return ctx.redirect("/");
    const isRegistration = (ctx.query.form ?? started.params.acr_values) === "register";
    const samples = accounts(db)
      .all()
      .filter((account) => offersSamples && account.isSample);
    if (ctx.method === "POST") {
      let sent = new URLSearchParams();
      ctx.status = 303;
      try {
        sent = new URLSearchParams(await readBody(ctx.req, formLimit));
        const sample = samples.find(({ userId }) => userId === sent.get("sample"));
        const { userId } = sample ?? (await (isRegistration ? register : signIn)(db, sent));
        const result = { login: { accountId: userId } };
        return ctx.redirect(await provider.interactionResult(ctx.req, ctx.res, result));
      } catch (error) {
        if (!(error instanceof Refusal)) throw error;
        const { name, email } = Object.fromEntries(sent);
        started.lastSubmission = { isRegistration, name, email, problem: error.message };
        await started.persist();
        // A page that answers a POST would ask to send it again when the user comes back to it.
        return ctx.redirect(ctx.url);
      }
    }
    const last = started.lastSubmission as Refused | undefined;
    const refused = last?.isRegistration === isRegistration ? last : undefined;
    sendPage(ctx, {
      title: isRegistration ? "Nový účet" : "Přihlášení",
      theme: started.params.zv_theme,
      content: signInContent({ isRegistration, refused, samples }),
    });
  }

  provider.use(async (koaContext, next) => {
    const ctx = koaContext as Context;
    if (ctx.path === "/connect/userinfo") return answerUserInfo(ctx);
    if (ctx.path.startsWith(signInPath)) return answerSignInPage(ctx);
    // The app's origin is the only `post_logout_redirect_uri` that is allowed.
    if (ctx.path === "/connect/endsession") return ctx.redirect(origin);
    if (isSecurityPath(ctx.path)) return answerSecurity(ctx, origin, accountOf);
    if (await sendAsset(ctx)) return;
    await next();
    // An access token can't be revoked, it only expires; the app asks all the same.
    if (
      ctx.path === "/connect/revocation" &&
      isRecord(ctx.body) &&
      ctx.body.error === "unsupported_token_type"
    ) {
      ctx.status = 200;
      ctx.body = "";
    }
  });

  return { answer: provider.callback(), accountOf, sessionOf };
}
