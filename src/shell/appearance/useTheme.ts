import { useAtom } from "jotai";
import { useLayoutEffect } from "react";
import { themeAtom } from "../../state/appState";
import type { ThemeName } from "../../state/types";

export const themes: readonly ThemeName[] = ["light", "glass", "dark"];

/** Values for the "theme-color" meta element. */
const themeColors: Record<ThemeName, string> = {
  light: "#EAF1E7",
  glass: "#5B9FE0",
  dark: "#15161D",
};

interface ThemeOptions {
  /** Defaults to true in desktop-v2, which has only a light theme. */
  forceLight?: boolean;
}

/** Applies the chosen theme. Forcing the light theme doesn't change the stored choice. */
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
