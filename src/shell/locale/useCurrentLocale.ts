import { use } from "react";
import { csMessages, type Messages } from "./csMessages";
import { enMessages } from "./enMessages";
import { LanguageContext } from "./LocaleProvider";

interface Locale {
  /** For the `Intl` services. */
  locale: string;
  messages: Messages;
}

const csLocale: Locale = { locale: "cs-CZ", messages: csMessages };
const enLocale: Locale = { locale: "en-US", messages: enMessages };

/** Unused, kept as API: no screen reads the message catalogues. @public */
export function useCurrentLocale(): Locale {
  return use(LanguageContext).startsWith("cs") ? csLocale : enLocale;
}
