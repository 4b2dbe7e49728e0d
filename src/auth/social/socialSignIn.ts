import { isNativeApp } from "../../native/platform";
import { socialLogin } from "../../native/socialLogin";
import { buildConfig } from "../../state/buildConfig";
import { isRecord } from "../../utils/isRecord";
import { oidcClientId, oidcScope } from "../oidcSettings";
import { storeOidcSession, type TokenReply } from "../storeOidcSession";
import type { SocialProvider } from "./pendingSocialProvider";
import {
  buildTokenGrant,
  providerLabel,
  providerLoginOptions,
  socialLoginSettings,
} from "./socialProviders";

const providerSetupErrorText =
  "Přihlášení teď nejde kvůli chybě v nastavení u poskytovatele. U vás nic neopravíte — musí to spravit správce aplikace.";
const signInWindowClosedText =
  "Přihlašovací okno se zavřelo. Když jste ho nezavřeli sami, u instalace z Google Play to skoro vždy znamená, že Google ještě nezná podpis této verze aplikace — pak přihlášení nepůjde ani na další pokus a musí to spravit správce v nastavení u Googlu.";
const twoFactorText =
  "Účet má zapnuté dvoufázové ověření. Přihlaste se heslem a zadejte ověřovací kód.";

/** Signs in through the provider's own dialog and reloads. Rejects with a text for the user. */
export async function startNativeSocialSignIn(provider: SocialProvider): Promise<void> {
  const label = providerLabel(provider);
  if (!isNativeApp()) throw new Error(`Přihlášení přes ${label} je dostupné jen v aplikaci`);
  if (!socialLoginSettings[provider]) {
    throw new Error(`Přihlášení přes ${label} ještě není nastavené (chybí credentials).`);
  }
  await ensureSocialLogin();
  const grant = buildTokenGrant(provider, await runProviderLogin(provider));
  await storeOidcSession(await exchangeSocialToken(grant, label));
  location.replace("/");
}

let setup: Promise<void> | undefined;

function ensureSocialLogin(): Promise<void> {
  setup ??= socialLogin.initialize(socialLoginSettings).catch((error: unknown) => {
    console.error("[socialSignIn] init selhal", error);
    setup = undefined;
  });
  return setup;
}

async function runProviderLogin(provider: SocialProvider): Promise<Record<string, unknown>> {
  try {
    const reply = await socialLogin.login({ provider, options: providerLoginOptions[provider] });
    return isRecord(reply?.result) ? reply.result : {};
  } catch (error) {
    if (!isRecord(error)) throw error;
    const [code, message] = [String(error.code), String(error.message)];
    if (
      ["10", "28444"].includes(code) ||
      /28444|Developer console is not set up correctly/i.test(message)
    ) {
      throw new Error(providerSetupErrorText);
    }
    if (code === "USER_CANCELLED" || /cancelled by user|Sign-In cancelled/i.test(message)) {
      throw new Error(signInWindowClosedText);
    }
    throw error;
  }
}

async function exchangeSocialToken(
  grant: Record<string, string>,
  label: string,
): Promise<TokenReply> {
  const response = await fetch(`${buildConfig.IDENTITY_PROXY}/connect/token`, {
    method: "POST",
    headers: { "Content-Type": "application/x-www-form-urlencoded" },
    body: new URLSearchParams({ client_id: oidcClientId, scope: oidcScope, ...grant }).toString(),
  });
  if (response.ok) return response.json();
  throw new Error(refusalText(response.status, await response.text(), label));
}

function refusalText(status: number, body: string, label: string): string {
  const message = messageIn(body);
  if (body.includes("external_login_link_required")) {
    const reason =
      message ||
      `Účet s tímto e-mailem už v Zelvio existuje. Propojení ${label} potvrď odkazem, který jsme poslali na e-mail účtu.`;
    return `${reason} Po potvrzení se znovu přihlas stejným tlačítkem.`;
  }
  if (body.includes("requires_two_factor")) return message || twoFactorText;
  return `Výměna tokenu selhala (${status}): ${body}`;
}

function messageIn(body: string): string {
  try {
    const { message } = JSON.parse(body);
    return typeof message === "string" ? message : "";
  } catch {
    return "";
  }
}
