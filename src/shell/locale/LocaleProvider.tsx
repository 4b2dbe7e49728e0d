import { useAtomValue } from "jotai";
import { createContext, type ReactNode, useContext } from "react";
import { localeAtom } from "../../state/appState";
import { csMessages, type Messages } from "./csMessages";
import { enMessages } from "./enMessages";

interface Locale {
  /** For the `Intl` services. */
  locale: string;
  messages: Messages;
}

export const csLocale: Locale = { locale: "cs-CZ", messages: csMessages };
export const enLocale: Locale = { locale: "en-US", messages: enMessages };

const LocaleContext = createContext(csLocale);

interface LocaleProviderProps {
  locale?: string;
  children: ReactNode;
}

/** Gives everything below it the language's messages and the locale for the `Intl` services. */
export function LocaleProvider({ locale = "cs", children }: LocaleProviderProps) {
  return (
    <LocaleContext value={locale.startsWith("cs") ? csLocale : enLocale}>{children}</LocaleContext>
  );
}

export function useCurrentLocale(): Locale {
  return useContext(LocaleContext);
}

/** The language that the user has chosen. */
export function IntlRoot({ children }: { children: ReactNode }) {
  return <LocaleProvider locale={useAtomValue(localeAtom)}>{children}</LocaleProvider>;
}
