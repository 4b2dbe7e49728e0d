import { expect, it } from "vitest";
import { mapyPlaceOf } from "../sync/calls/mapy";
import { mapModeOf, startZoom } from "./page/mapMode";
import { addMapSearchRecent, readMapSearchRecents } from "./search/recents";
import { findSavedMatch } from "./selection";
import { whatsHerePlace } from "./whatsHerePlace";

const albert = { id: "albert", name: "Albert", addr: "Polská 1", lat: 49.5, lng: 17.2 };
const cafe = { id: "cafe", name: "Kavárna", addr: "Polská 1", lat: 49.5005, lng: 17.2 };
const inTheMall = { address: " polská  1", lat: 49.5003, lng: 17.2 };

it.each([
  ["another shop at the address", { name: "Drogerie", type: "poi" }, undefined],
  ["the same shop at the address", { name: "Albert", type: "poi" }, "albert"],
  ["the bare address", { name: "Polská 1", type: "regional.address" }, "albert"],
  [
    "another spot near the same village",
    { name: "Lhota", type: "regional.municipality", lat: 49.502 },
    undefined,
  ],
  ["coordinates before an address", { name: "Místo", type: "coords", lat: 49.5005 }, "cafe"],
  ["the tapped pin before all", { name: "Albert", lat: 49.5, markId: "cafe" }, "cafe"],
])("matches a saved place: %s", (_, selection, id) => {
  expect(findSavedMatch([albert, cafe], { ...inTheMall, ...selection })?.id).toBe(id);
});

it.each([
  [10, "Pekárna"],
  [15, "Lipová 3"],
])("names a point %i m from the nearest place", (meters, name) => {
  const place = mapyPlaceOf({ name: "Pekárna", lat: 50 + meters / 111_195, lon: 14 });
  const address = mapyPlaceOf({ name: "Lipová 3", location: "Olomouc" });
  const point = { lat: 50, lng: 14 };
  expect(whatsHerePlace({ place, address }, point)).toMatchObject({
    name,
    address: "Olomouc",
    ...point,
  });
});

it.each([
  ["", { kind: "main", focus: null }, 14],
  ["lat=&lng=14", { kind: "main", focus: null }, 14],
  ["listId=l1&lat=50&lng=14", { kind: "cart", focus: { name: "Místo", address: "" } }, 14],
  ["listId=l1&pickStores=true", { kind: "storePick" }, 14],
  ["listId=l1&communityId=7&lat=50&lng=14", { kind: "community", listId: null }, 17],
  ["communityCatalog=1&lat=50&lng=14", { kind: "community", communityId: null }, 14],
])("opens /map?%s", (query, expected, zoom) => {
  const mode = mapModeOf({ path: "/map", url: `/map?${query}` });
  expect(mode).toMatchObject(expected);
  expect(startZoom(mode)).toBe(zoom);
});

it("keeps the six latest picks, each once, and drops broken entries", () => {
  localStorage.setItem("zelvio_map_recents", '[null, {"name": "Bez polohy"}]');
  expect(readMapSearchRecents()).toEqual([]);
  for (const name of [..."ABCDEFGC", ""])
    addMapSearchRecent(mapyPlaceOf({ name, lat: 50, lng: 14 }));
  expect(readMapSearchRecents().map(({ name }) => name)).toEqual([..."CGFEDB"]);
});
