import { useAtom } from "jotai";
import { useLayoutEffect } from "react";
import { localeAtom } from "../../state/appState";

/** The chosen locale, mirrored into the html element's `lang`. */
export function useLocale() {
  const [stored, setLocale] = useAtom(localeAtom);
  const locale = stored === "en" ? "en" : "cs";
  useLayoutEffect(() => {
    document.documentElement.lang = locale;
  }, [locale]);
  return { locale, setLocale };
}
