import type { KoaContextWithOIDC as Context } from "oidc-provider";
import type { Account } from "../records/accounts.ts";
import { escapeHtml, sendPage } from "./pages.ts";

/** The app's hand-off to the security settings: it trades its token for a cookie, then navigates. */
const sessionPaths = ["/api/fido/establish-session", "/api/two-factor/establish-session"];
const pageTitles = new Map([
  ["/account/biometrics", "Biometrické přihlášení"],
  ["/account/two-factor-setup", "Dvoufázové ověření"],
]);

export const isSecurityPath = (path: string) => sessionPaths.includes(path) || pageTitles.has(path);

// It holds the access token, so it is checked and expires as the token does.
const cookieName = "zv_account";

type AccountOf = (bearer: string | undefined) => Promise<Account | undefined>;

export async function answerSecurity(
  ctx: Context,
  origin: string,
  accountOf: AccountOf,
): Promise<void> {
  const title = pageTitles.get(ctx.path);
  if (!title) return establishSession(ctx, accountOf);

  const returnUrl = String(ctx.query.ReturnUrl ?? origin);
  const isOwn = URL.canParse(returnUrl) && new URL(returnUrl).origin === origin;
  const account = await accountOf(ctx.cookies.get(cookieName, { signed: false }));
  let text = `Účet ${account?.email}. Místní server tuto stránku jen zastupuje, nic se na ní nastavit nedá.`;
  if (!isOwn) {
    ctx.status = 400;
    text = "Adresa pro návrat nevede do aplikace.";
  } else if (!account) {
    ctx.status = 401;
    text = "Přihlas se v aplikaci a otevři tuto stránku znovu.";
  }
  sendPage(ctx, {
    title,
    theme: ctx.query.zv_theme,
    content: `<p class="pane">${escapeHtml(text)}</p>
      <p class="hint"><a href="${isOwn ? escapeHtml(new URL(returnUrl).href) : "/"}">Zpět do aplikace</a></p>`,
  });
}

async function establishSession(ctx: Context, accountOf: AccountOf): Promise<void> {
  const token = ctx.get("authorization").replace(/^Bearer /i, "");
  if (ctx.method !== "POST" || !(await accountOf(token))) {
    ctx.status = ctx.method === "POST" ? 401 : 405;
    ctx.body = { status: "error", errorMessage: "Přihlas se znovu." };
    return;
  }
  ctx.cookies.set(cookieName, token, {
    path: "/account/",
    httpOnly: true,
    sameSite: "lax",
    signed: false,
    maxAge: 10 * 60_000,
  });
  ctx.body = { status: "ok" };
}
