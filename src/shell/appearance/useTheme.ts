import { useAtom } from "jotai";
import { useLayoutEffect } from "react";
import { themeAtom } from "../../state/appState";
import type { ThemeName } from "../../state/types";

export const themes: readonly ThemeName[] = ["light", "glass", "dark"];

/** What the browser paints its own bars with. */
const themeColors: Record<ThemeName, string> = {
  light: "#EAF1E7",
  glass: "#5B9FE0",
  dark: "#15161D",
};

interface ThemeOptions {
  /** Absent, the newer desktop design decides: it is light only. */
  forceLight?: boolean;
}

/** Puts the chosen theme on the page. Forcing another one leaves the choice as it is. */
export function useTheme({ forceLight }: ThemeOptions = {}) {
  const [theme, setTheme] = useAtom(themeAtom);

  useLayoutEffect(() => {
    const page = document.documentElement;
    const light = forceLight ?? page.classList.contains("ds-v2");
    const applied = light ? "light" : themes.includes(theme) ? theme : "glass";
    page.dataset.theme = applied;
    document
      .querySelector('meta[name="theme-color"]')
      ?.setAttribute("content", themeColors[applied]);
  }, [theme, forceLight]);

  const toggle = () =>
    setTheme((current) => themes[(themes.indexOf(current) + 1) % themes.length] ?? "light");

  return { theme, setTheme, toggle };
}
