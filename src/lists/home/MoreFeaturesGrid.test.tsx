import { Provider } from "jotai";
import { renderToString } from "react-dom/server";
import { expect, it } from "vitest";
import { appStateAtom, appStore } from "../../state/appState";
import { defaultAppState } from "../../state/defaultAppState";
import { prefsDefaults } from "../../state/prefs";
import { MoreFeaturesGrid } from "./MoreFeaturesGrid";

it.each([
  [["basket", "mapPlaces", "calendar"], []],
  [["stats", "mapPlaces"], ["Seznam"]],
  [[], ["Seznam", "Mapa"]],
])("with %j in the bottom navigation also offers %j", (bottomNavModules, offered) => {
  const prefs = { ...prefsDefaults, bottomNavModules };
  appStore.set(appStateAtom, { ...defaultAppState, prefs });
  const shown = renderToString(
    <Provider store={appStore}>
      <MoreFeaturesGrid />
    </Provider>,
  );
  expect(["Seznam", "Mapa"].filter((name) => shown.includes(name))).toEqual(offered);
  expect(shown).toContain("Kalendář");
});
