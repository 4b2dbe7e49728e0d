import { describe, expect, it } from "vitest";
import { listOf, queued, startWith, toast } from "../../lists/testLists";
import { currentState } from "../../state/appState";
import type { ListItem } from "../../state/types";
import { assignPlaceToList } from "./assignPlaceToList";
import { fieldsOfPlace, placeFromUrl, savePlaceChanges } from "./placeFields";
import { communityPlaceView, mergePlacePhotoSources, placePhotoSources } from "./placePhotos";

it.each([
  ["?name=Kavárna+U+mostu&lat=50&lng=0", { name: "Kavárna U mostu", lat: 50, lng: 0 }],
  ["?name=P%2BR%20Most&lat=abc&lng=", { name: "P+R Most" }],
  ["?lat=50&lng=%20", {}],
])("reads a new place from %j", (query, place) => {
  expect(placeFromUrl(`/map/place/new${query}`)).toEqual(place);
});

it.each([
  [{ rating: 4, name: "Albert " }, undefined, [{ rating: 4 }]],
  [{}, { lat: 49.5, lng: 17 }, [{ lat: 49.5, lng: 17 }]],
  [{}, { lat: 49, lng: 17 }, []],
])("writes %j of a place moved to %j, and nothing else", (edits, movedTo, payloads) => {
  const place = { id: "p", serverId: 3, name: "Albert", addr: "Polská 1", lat: 49, lng: 17 };
  startWith([], { mapPlaces: [place] });
  savePlaceChanges(place, { ...fieldsOfPlace(place), ...edits }, movedTo);
  expect(queued()).toEqual(
    payloads.map((payload) => `update mapPlace p ${JSON.stringify(payload)}`),
  );
});

describe("assigning a place to a list", () => {
  const albert = { name: "Albert", addr: "Polská 1", lat: 49, lng: 17, symbol: "cart" };
  const list = () => currentState().lists[0];
  const start = (category: string | null, locked = false) => {
    const item: ListItem = { ...albert, id: "i", category: category ?? "" };
    startWith([listOf("l", [], { locked, items: category ? [item] : [] })]);
  };

  it.each([
    [null, false, "cart"],
    ["ostatni", false, "cart"],
    ["ovoce", false, "ovoce"],
    ["ovoce", true, "cart"],
  ])("over an item of the category %s (symbol picked: %s)", (before, symbolPicked, category) => {
    start(before);
    expect(assignPlaceToList("l", albert, { symbolPicked })).toBe(true);
    expect(list()).toMatchObject({ shop: "Albert", items: [{ name: "Albert", category }] });
  });

  it("adds another shop at the same address as an item of its own", () => {
    start("cart");
    assignPlaceToList("l", {
      name: "Pivoňka",
      address: "Polská 1",
      lat: 49.1,
      lng: 17,
      type: "poi",
      label: "Drogerie",
    });
    expect(list()?.items[1]).toMatchObject({
      source: "mapPlace",
      category: "ostatni",
      placeLabel: "Drogerie",
    });
  });

  it.each([null, "ostatni", "ovoce"])("fails in a locked list (item: %s)", (category) => {
    start(category, true);
    expect(assignPlaceToList("l", albert)).toBe(false);
    expect(toast()).toBe("Košík je zamčený");
  });
});

describe("photos of a public place", () => {
  const place = { photos: ["  ", "data:a", { url: "data:b" }, null] };

  it("skips empty entries and names the rest by position", () => {
    expect(placePhotoSources(place).srcById).toEqual({ p1: "data:a", p2: "data:b" });
  });

  it("prefers the loaded photos of the user's own item", () => {
    const item = { photos: ["x", "y"] };
    expect(mergePlacePhotoSources(place, item, { x: " " })).toBe(place);
    expect(mergePlacePhotoSources(place, item, { y: "data:y" }).photos).toMatchObject([
      { id: "y", dataUrl: "data:y" },
    ]);
  });
});

it("fills the gaps of a community place", () => {
  expect(
    communityPlaceView({ name: " ", addr: "Polská 1", lat: null, lng: "17", communityListId: 0 }),
  ).toMatchObject({
    name: "Místo",
    address: "Polská 1",
    lat: null,
    lng: 17,
    communityListId: null,
    photos: [],
  });
});
