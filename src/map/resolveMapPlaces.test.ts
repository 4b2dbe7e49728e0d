import { expect, it, vi } from "vitest";
import { builtInMapSymbols } from "../catalogue/mapSymbols";
import { api } from "../sync/api";
import { resolveMapPlaces } from "./resolveMapPlaces";

const saved = { id: "p", name: "Doma", addr: "", symbol: "home", lat: 50, lng: 14 };
const replies: Record<string, object> = {
  saved: { items: [{ name: "Doma", lat: 50.000001, lng: 14 }] },
  fresh: { items: [{ name: "Lékárna U Lva", label: "Lékárna", lat: 49, lng: 15 }] },
  unknown: { items: [] },
};

it.each([
  [["saved", "failing", "fresh"], { places: [{ name: "Lékárna U Lva", symbol: "pharmacy" }] }],
  [["saved"], { failure: "Tahle místa už na mapě máš." }],
  [["unknown", "failing"], { failure: expect.stringMatching(/^Místa se nepodařilo najít/) }],
  [["failing"], { failure: "Nepodařilo se spojit se serverem." }],
])("resolves %j", async (queries, expected) => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
  const waiting = [...queries];
  vi.spyOn(api, "post").mockImplementation(
    async () => replies[waiting.shift() ?? ""] ?? Promise.reject(new TypeError("Failed to fetch")),
  );
  const parsed = queries.map((query) => ({ name: "", query, symbol: "nonsense" }));
  const known = { symbols: builtInMapSymbols, existing: [saved] };
  expect(await resolveMapPlaces(parsed, known)).toMatchObject(expected);
});
