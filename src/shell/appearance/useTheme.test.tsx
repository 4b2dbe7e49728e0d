import { Provider } from "jotai";
import { act } from "react";
import { createRoot } from "react-dom/client";
import { expect, it } from "vitest";
import { appStore, themeAtom } from "../../state/appState";
import type { ThemeName } from "../../state/types";
import { useTheme } from "./useTheme";

let theme: ReturnType<typeof useTheme>;

function Themed({ forceLight }: { forceLight?: boolean }) {
  theme = useTheme({ forceLight });
  return null;
}

it.each<[string, boolean | undefined, string, string]>([
  ["dark", false, "dark", "light"],
  ["dark", true, "light", "light"],
  ["light", undefined, "light", "glass"],
  ["sepia", false, "glass", "light"],
])(
  "a stored %s theme, light forced: %s, shows as %s; next is %s",
  (stored, forced, shown, next) => {
    appStore.set(themeAtom, stored as ThemeName);
    const root = createRoot(document.createElement("div"));
    act(() =>
      root.render(
        <Provider store={appStore}>
          <Themed forceLight={forced} />
        </Provider>,
      ),
    );
    expect(document.documentElement.dataset.theme).toBe(shown);
    expect(theme.theme).toBe(stored);
    act(() => theme.toggle());
    expect(appStore.get(themeAtom)).toBe(next);
    act(() => root.unmount());
  },
);
