import { Provider } from "jotai";
import { act } from "react";
import { createRoot } from "react-dom/client";
import { expect, it } from "vitest";
import { appStore } from "../../state/appState";
import type { ShoppingList } from "../../state/types";
import { ListRating, ListSummary, ListTitle } from "./ListHeading";

const items = ["Mléko", "Chléb", "Sůl"].map((name) => ({
  id: name,
  name,
  checked: name === "Sůl",
}));

function render(list: Partial<ShoppingList>, inTrash = false) {
  const place = document.createElement("div");
  const heading = { list: { id: "l", name: "Víkend", emoji: "🎂", items, ...list }, inTrash };
  act(() =>
    createRoot(place).render(
      <Provider store={appStore}>
        <h1>
          <ListTitle {...heading} />
        </h1>
        <p>
          <ListSummary {...heading} />
        </p>
        <ListRating {...heading} />
      </Provider>,
    ),
  );
  return {
    title: place.querySelector("h1"),
    summary: place.querySelector("p")?.textContent,
    rating: place.querySelector(".star-rating")?.role,
  };
}

it.each<[string, Partial<ShoppingList>, string]>([
  ["an own list", {}, "3 položek · 33% hotovo"],
  [
    "one with prices",
    { items: [{ id: "a", name: "", price: 1250 }] },
    "1 položek · 1 250 Kč · 0% hotovo",
  ],
  ["one shared by link", { hasShareLink: true }, "3 položek · 33% hotovo · sdíleno"],
  ["somebody else's", { isShared: true, sharedBy: "Petr" }, "3 položek · 33% hotovo · sdílí Petr"],
])("summarises %s", (_name, list, summary) => {
  expect(render(list).summary?.replaceAll("\u00a0", " ")).toBe(summary);
});

it("shows a lock on a locked or trashed list, and its rating only if it has one", () => {
  const open = render({});
  expect(open.title?.textContent).toBe("Košík 🎂 Víkend");
  expect([open.title?.querySelector("svg"), open.rating]).toEqual([null, "radiogroup"]);

  const locked = render({ locked: true, rating: 4 });
  expect(locked.title?.querySelector("svg")).toBeTruthy();
  expect(locked.rating).toBe("img");

  const trashed = render({}, true);
  expect(trashed.title?.textContent).toBe("Košík 🎂 Víkend (v koši)");
  expect(trashed.title?.querySelector("svg")).toBeTruthy();
  expect(trashed.summary).toBe("3 položek · 33% hotovo · v koši");
  expect(trashed.rating).toBeUndefined();
});
