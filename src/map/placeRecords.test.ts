import { expect, it } from "vitest";
import { household } from "../../dev/household";
import type { MapPlace } from "../state/types";
import { addPlace, movePlace, type PlaceMove, removePlace, updatePlace } from "./placeRecords";

const place = (id: string, sortOrder?: number, more: Partial<MapPlace> = {}): MapPlace => ({
  id,
  name: id,
  sortOrder,
  ...more,
});
const stateWith = (...mapPlaces: MapPlace[]) => ({ ...household, mapPlaces, mapPlaceTrash: [] });
const shared = place("X", 9, { sharedBy: "Petr" });

it("adds a place after the user's own", () => {
  const { state, ops } = addPlace(stateWith(place("A", 0), place("B", 5), shared), {
    name: "Nové",
  });
  expect(state.mapPlaces.at(-1)).toMatchObject({ symbol: "star", sortOrder: 6 });
  expect(ops).toMatchObject([{ type: "create", payload: { name: "Nové", sortOrder: 6 } }]);
});

it("clears a rating on the device and on the server", () => {
  const { state, ops } = updatePlace(stateWith(place("A", 0, { rating: 4 })), "A", {
    clearRating: true,
  });
  expect(state.mapPlaces).toEqual([place("A", 0, { rating: null })]);
  expect(ops?.[0]?.payload).toEqual({ clearRating: true });
});

it.each([
  ["A", ["A"]],
  ["X", []],
])("removes %s, and trashes it only when it is the user's own", (id, trashed) => {
  const { state, ops } = removePlace(stateWith(place("A", 0), shared), id, "2026-01-01");
  expect(state.mapPlaces).toHaveLength(1);
  expect(state.mapPlaceTrash.map(({ id }) => id)).toEqual(trashed);
  expect(ops).toMatchObject([{ type: "delete", clientId: id }]);
});

// Shown as A, B, C: A was restored from the trash, and so is stored last.
const restored = stateWith(shared, place("B", 1, { symbol: "cafe" }), place("C", 2), place("A", 0));

it.each<[string, PlaceMove, string, object[]]>([
  ["C", { beforeId: "B" }, "ACBX", [{ sortOrder: 1 }, { sortOrder: 2 }]],
  ["A", { symbol: "cafe" }, "BACX", [{ sortOrder: 0 }, { sortOrder: 1, symbol: "cafe" }]],
  ["C", { symbol: "pub" }, "ABCX", [{ sortOrder: 2, symbol: "pub" }]],
  ["C", { symbol: "star" }, "ACBX", [{ sortOrder: 1 }, { sortOrder: 2 }]],
  ["A", { beforeId: "B" }, "XBCA", []],
  ["X", { beforeId: "A" }, "XBCA", []],
])("moves %s to %j", (id, to, order, payloads) => {
  const { state, ops = [] } = movePlace(restored, id, to);
  expect(state.mapPlaces.map(({ id }) => id).join("")).toBe(order);
  expect(ops.map(({ payload }) => payload)).toEqual(payloads);
});
