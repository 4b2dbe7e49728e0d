// First, so that our styles override Framework7's.
import "../../src/shell/framework7";

import { App, View } from "framework7-react";
import { Provider } from "jotai";
import { appRoutes } from "../../src/shell/routes/appRoutes";
import { RoutingProvider, useRoutes } from "../../src/shell/routes/RoutingProvider";
import { appStore } from "../../src/state/appState";
import type { Density, ThemeName } from "../../src/state/types";
import type { LayoutName } from "../openApp";
import "./Gallery.css";
import { desktopV2Pieces, sharedPieces } from "./pieces";

interface Look {
  layout: LayoutName;
  theme: ThemeName;
  density: Density;
}

const themes = ["light", "glass", "dark"] as const;
const densities = ["compact", "large"] as const;
const touchLayouts = ["mobile", "desktop"] as const;

const looks: Look[] = [
  ...touchLayouts.flatMap((layout) => [
    ...themes.map((theme): Look => ({ layout, theme, density: "normal" })),
    ...densities.map((density): Look => ({ layout, theme: "glass", density })),
  ]),
  ...(["normal", ...densities] as const).map(
    (density): Look => ({ layout: "desktop-v2", theme: "light", density }),
  ),
];

/**
 * Every shared component in every layout, theme and density. The query string filters them:
 * ?layout=mobile&theme=dark&density=normal&piece=Toggle
 * Bars follow the page at ?at=/recipes
 */
export function Gallery() {
  const asked = new URLSearchParams(location.search);
  const isAsked = (key: string, value: string) => !asked.has(key) || asked.has(key, value);
  const shown = looks.filter((look) => Object.entries(look).every(([key, it]) => isAsked(key, it)));

  return (
    <Provider store={appStore}>
      <App name="Gallery" theme="auto" routes={[]} touch={{ touchRipple: false }}>
        <RoutingProvider routeBuilder={appRoutes}>
          <CurrentPage at={asked.get("at") ?? "/"} />
        </RoutingProvider>
        <main className="gallery">
          {shown.map((look) => (
            <Column key={Object.values(look).join()} {...look} isAsked={isAsked} />
          ))}
        </main>
      </App>
    </Provider>
  );
}

const layoutClasses: Record<LayoutName, string> = {
  mobile: "",
  desktop: "is-desktop",
  "desktop-v2": "is-desktop ds-v2",
};

function CurrentPage({ at }: { at: string }) {
  const routes = useRoutes();
  return (
    <div hidden>
      <View name="main" url={at} routes={routes} />
    </div>
  );
}

interface ColumnProps extends Look {
  isAsked: (key: string, value: string) => boolean;
}

function Column({ layout, theme, density, isAsked }: ColumnProps) {
  const v2 = layout === "desktop-v2";
  const pieces = v2 ? desktopV2Pieces : sharedPieces;
  return (
    <section
      className={layoutClasses[layout]}
      data-theme={theme}
      data-density={density}
      data-list-density={density}
    >
      <div className={v2 ? "ds gallery-pieces" : "app gallery-pieces"}>
        <h1>{`${layout} · ${theme} · ${density}`}</h1>
        {pieces
          .filter(([name]) => isAsked("piece", name))
          .map(([name, Piece]) => (
            <article key={name}>
              <h2>{name}</h2>
              <Piece />
            </article>
          ))}
      </div>
    </section>
  );
}
