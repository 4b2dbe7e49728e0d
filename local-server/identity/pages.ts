import { readFile } from "node:fs/promises";
import { extname } from "node:path";
import { fileURLToPath } from "node:url";
import type { KoaContextWithOIDC as Context } from "oidc-provider";
import { initialsOf } from "../../src/utils/initialsOf.ts";
import type { Account } from "../records/accounts.ts";
import { minPasswordLength } from "./signIn.ts";

const assetPath = "/connect/assets/";
const font = (subset: string) =>
  `@fontsource-variable/figtree/files/figtree-${subset}-wght-normal.woff2`;

/** The pages take the app's own design tokens, and with them what that stylesheet refers to. */
const assets = new Map([
  ["pages.css", "local-server/identity/pages.css"],
  ["tokens.css", "src/shell/styles/tokens.css"],
  ["assets/wallpaper.webp", "src/shell/styles/assets/wallpaper.webp"],
  ["icon.svg", "build/icon.svg"],
  [font("latin"), `node_modules/${font("latin")}`],
  [font("latin-ext"), `node_modules/${font("latin-ext")}`],
]);

/** Answers a request for a file of these pages; false for any other request. */
export async function sendAsset(ctx: Context): Promise<boolean> {
  const file = ctx.path.startsWith(assetPath) && assets.get(ctx.path.slice(assetPath.length));
  if (!file) return false;
  const path = fileURLToPath(import.meta.url).replace(/local-server.identity.pages\.ts$/, file);
  ctx.type = extname(file);
  ctx.body = await readFile(path);
  return true;
}

export function escapeHtml(text: string): string {
  return text.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);
}

interface Page {
  title: string;
  /** The `zv_theme` that the app has sent. */
  theme?: unknown;
  /** HTML; whatever it takes from a request or an account goes through `escapeHtml`. */
  content: string;
}

export function sendPage(ctx: Context, { title, theme, content }: Page): void {
  ctx.set("Content-Security-Policy", "default-src 'self'; base-uri 'none'; frame-ancestors 'none'");
  ctx.set("Cache-Control", "no-store");
  ctx.type = "html";
  ctx.body = `<!doctype html>
<html lang="cs" data-theme="${theme === "dark" || theme === "light" ? theme : "glass"}">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${escapeHtml(title)} · Kvelo</title>
<link rel="icon" href="${assetPath}icon.svg">
<link rel="stylesheet" href="${assetPath}tokens.css">
<link rel="stylesheet" href="${assetPath}pages.css">
<main>
  <header><img src="${assetPath}icon.svg" alt="Kvelo"><h1>${escapeHtml(title)}</h1></header>
  ${content}
</main>`;
}

/** A form that was refused comes back with what was typed, but without the password. */
export interface Refused {
  isRegistration: boolean;
  name?: string;
  email?: string;
  problem: string;
}

interface SignInForm {
  isRegistration: boolean;
  refused?: Refused;
  samples: Account[];
}

export function signInContent({ isRegistration, refused, samples }: SignInForm): string {
  const typed = (name: string) =>
    (name === "name" || name === "email" ? refused?.[name] : "") ?? "";
  const fields = isRegistration ? ["name", "email", "password"] : ["email", "password"];
  const focused = fields.find((name) => !typed(name));
  const named = (name: string) => `name="${name}" ${name === focused ? "autofocus" : ""}`;
  const value = (name: string) => `${named(name)} value="${escapeHtml(typed(name))}"`;
  const nameField = `<label>Jméno a příjmení
    <input ${value("name")} autocomplete="name" maxlength="100" required></label>`;
  const passwordField = isRegistration
    ? `<label>Heslo <input ${named("password")} type="password" autocomplete="new-password"
        minlength="${minPasswordLength}" placeholder="Aspoň ${minPasswordLength} znaků" required></label>`
    : `<label>Heslo <input ${named("password")} type="password" autocomplete="current-password"
        required></label>`;
  const otherWay = isRegistration
    ? `Už máš účet? <a href="?form=login">Přihlas se</a>`
    : `Ještě nemáš účet? <a href="?form=register">Zaregistruj se</a>`;
  return `<form method="post" class="pane">
    ${refused ? `<p role="alert">${escapeHtml(refused.problem)}</p>` : ""}
    ${isRegistration ? nameField : ""}
    <label>E-mail <input ${value("email")} type="email" autocomplete="username" required></label>
    ${passwordField}
    <button class="primary">${isRegistration ? "Vytvořit účet" : "Přihlásit se"}</button>
    <p class="hint">${otherWay}</p>
  </form>
  ${isRegistration || samples.length === 0 ? "" : samplesContent(samples)}
  <p class="hint"><a href="/">Zpět do aplikace</a></p>`;
}

function samplesContent(samples: Account[]): string {
  const buttons = samples.map(
    ({ userId, name, isAdmin }) => `<button name="sample" value="${escapeHtml(userId)}">
      <span class="avatar" aria-hidden="true">${escapeHtml(initialsOf(name))}</span>
      ${escapeHtml(name)} <small>${isAdmin ? "provozovatel" : "ukázka"}</small></button>`,
  );
  return `<form method="post" class="pane samples">
    <h2>Ukázkové účty</h2>
    <p class="hint">Bez hesla. Jana a Tomáš jsou rodina: druhého z nich otevři v anonymním okně.</p>
    ${buttons.join("")}
  </form>`;
}
