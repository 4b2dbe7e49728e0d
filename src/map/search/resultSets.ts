import {
  type MapyCategory,
  type MapyPlace,
  type SearchArea,
  searchMapyAround,
  searchMapyCategories,
  suggestMapyPlaces,
} from "../../sync/calls/mapy";

export type ResultChip = Pick<MapyCategory, "id" | "name" | "icon">;

/** The search whose results are shown as pins. */
export type MapResultSet =
  | ({ kind: "query" | "around" } & ResultChip)
  | { kind: "categories"; name: string; cats: ResultChip[] };

export const aroundSet: MapResultSet = {
  kind: "around",
  id: "around",
  name: "Vše kolem",
  icon: "🧭",
};

export const querySet = (text: string): MapResultSet => ({
  kind: "query",
  id: text,
  name: text,
  icon: "🔍",
});

export const categorySet = (cats: ResultChip[]): MapResultSet => ({
  kind: "categories",
  cats,
  name: cats.map(({ name }) => name).join(", "),
});

export const chipsOf = (set: MapResultSet) => (set.kind === "categories" ? set.cats : [set]);

export function searchFor(set: MapResultSet, area: SearchArea): Promise<MapyPlace[]> {
  if (set.kind === "categories")
    return searchMapyCategories(
      set.cats.map(({ id }) => id),
      area,
    );
  return set.kind === "around" ? searchMapyAround(area) : suggestMapyPlaces(set.id, area);
}
