import { RouterContext } from "framework7-react/shared/router-context.js";
import { Provider } from "jotai";
import { act } from "react";
import { createRoot } from "react-dom/client";
import { expect, it } from "vitest";
import { appStore } from "../../state/appState";
import { pageHeadersAtom } from "./pageHeaders";
import { SubHeader } from "./SubHeader";

const route = {
  path: "/list/a",
  url: "/list/a",
  name: "",
  hash: "",
  query: {},
  params: {},
  props: {},
};

it("keeps a page's header until its last instance unmounts", () => {
  const root = createRoot(document.createElement("div"));
  const render = (titles: string[]) =>
    act(() =>
      root.render(
        <Provider store={appStore}>
          <SubHeader title="Mimo stránku" />
          <RouterContext value={{ router: null, route: { ...route, route } }}>
            {titles.map((title) => (
              <SubHeader key={title} title={title} />
            ))}
          </RouterContext>
        </Provider>,
      ),
    );
  const titles = () =>
    Object.entries(appStore.get(pageHeadersAtom)).map(([path, { title }]) => [path, title]);

  render(["Odchází", "Přichází"]);
  expect(titles()).toEqual([["/list/a", "Přichází"]]);
  render(["Přichází"]);
  expect(titles()).toEqual([["/list/a", "Přichází"]]);
  render([]);
  expect(titles()).toEqual([]);
});
