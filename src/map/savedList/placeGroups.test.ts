import { expect, it } from "vitest";
import { builtInMapSymbols } from "../../catalogue/mapSymbols";
import { dropInLevel } from "../../lists/rows/boardDrop";
import { dragGroupsOf } from "../../lists/rows/dragParts";
import { groupPlaces, placeMoveOf } from "./placeGroups";

const places = Object.entries({
  a: "cafe",
  b: "cafe",
  c: "gone",
  d: "star",
  e: "cafe",
  f: null,
}).map(([id, symbol]) => ({ id, name: id, symbol }));
const isDone = (id: string) => id === "a";
const order = (grouped: boolean) =>
  groupPlaces(places, {
    symbols: grouped ? builtInMapSymbols : null,
    sinks: ({ id }) => isDone(id),
  });

it("groups in the catalogue's order, then unknown symbols, then the ticked places", () => {
  const { groups, done } = order(true);
  expect(dragGroupsOf(groups).map(({ key, ids }) => `${key}: ${ids}`)).toEqual([
    "star: d",
    "cafe: b,e",
    "other: c,f",
  ]);
  expect(done).toEqual([places[0]]);
});

it.each([
  ["into another group", true, "d", "e", { symbol: "cafe", beforeId: "e" }],
  ["on a heading", true, "c", "star", { symbol: "star", beforeId: null }],
  ["into the unknown symbols", true, "d", "c", null],
  ["among the unknown symbols", true, "f", "c", { symbol: null, beforeId: "c" }],
  ["just above a ticked row that has sunk", false, "b", "f", { symbol: null, beforeId: null }],
])("a drop %s", (_, grouped, itemId, overId, move) => {
  const groups = dragGroupsOf(order(grouped).groups);
  const drop = dropInLevel({
    itemId,
    overId,
    below: false,
    groups,
    doneIds: [],
    standsAsDone: isDone,
  });
  expect(placeMoveOf(drop!, groups)).toEqual(move);
});
