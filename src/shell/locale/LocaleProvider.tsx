import { useAtomValue } from "jotai";
import { createContext, type ReactNode } from "react";
import { localeAtom } from "../../state/appState";

/** Holds the language code alone, which keeps the message catalogues out of the first load. */
export const LanguageContext = createContext("cs");

function LocaleProvider({ locale = "cs", children }: { locale?: string; children: ReactNode }) {
  return <LanguageContext value={locale}>{children}</LanguageContext>;
}

/** Provides the user's chosen locale. */
export function IntlRoot({ children }: { children: ReactNode }) {
  return <LocaleProvider locale={useAtomValue(localeAtom)}>{children}</LocaleProvider>;
}
