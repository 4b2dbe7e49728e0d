import { expect, it } from "vitest";
import { builtInMapSymbols } from "../../catalogue/mapSymbols";
import type { MapPlace } from "../../state/types";
import { filterPlaces, groupChips, type ListedPlace, listPlaces } from "./placeList";

const symbols = [...builtInMapSymbols, { code: "s1", label: "Houby", color: "#E07A3F" }];
const places = [
  { id: "shared", symbol: "swim", name: "Bazén", sortOrder: -1, sharedBy: "Petr" },
  { id: "custom", symbol: "s1", name: "Hřiby", sortOrder: 2 },
  { id: "shop", symbol: "cart", name: "Večerka", addr: "Říční 2", sortOrder: 1 },
  { id: "unknown", symbol: "gone", name: "Lom" },
] as MapPlace[];
const ids = (listed: ListedPlace[]) => listed.map(({ place }) => place.id).join(" ");

it.each([
  ["all", "", "unknown shop custom shared"],
  ["all", "  vecerka RICNI", "shop"],
  ["vlastni", "", "custom"],
  ["vlastni", "lom", ""],
])("the group %s and the text %j show %j", (group, text, shown) => {
  expect(ids(filterPlaces(listPlaces(places, symbols, true), group, text))).toBe(shown);
});

it("offers a chip for each group that has a listed place", () => {
  const chips = groupChips(listPlaces(places, symbols, false), symbols);
  expect(chips.map(({ name }) => name)).toEqual(["Vše", "Označení", "Vlastní kategorie"]);
  expect(chips.at(-1)?.color).toBe("#E07A3F");
});
