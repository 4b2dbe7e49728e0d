import { registerPlugin } from "@capacitor/core";

interface SocialLoginPlugin {
  /** The client settings of each provider, by its key. */
  initialize(settings: object): Promise<void>;
  /** Shows the provider's own sign-in. Rejects with a `code` and a `message`. */
  login(request: { provider: string; options: object }): Promise<{ result?: unknown } | undefined>;
}

/** Exists in the native app only. */
export const socialLogin = registerPlugin<SocialLoginPlugin>("SocialLogin");
