import { defaultMapSymbol } from "../../catalogue/mapSymbols";
import { resolvePlaceSymbol } from "../../catalogue/placeSymbols";
import type { ListItem } from "../../state/types";
import { pointFromQuery } from "../../utils/geo";

/** Initial values of a new item, from the query of the editor's URL. */
export function newItemFromUrl(
  url: string,
  isMapSymbol: (code: string) => boolean,
): Partial<ListItem> {
  const query = new URLSearchParams(url.split("?")[1]);
  const text = (key: string) => query.get(key) ?? "";
  const point = pointFromQuery({ lat: text("lat"), lng: text("lng") });
  const item = { name: text("name"), addr: text("addr"), category: text("category") };
  if (!point) return item;
  const place = {
    name: item.name,
    label: text("label"),
    type: text("type"),
    categoryId: text("categoryId"),
  };
  return {
    ...item,
    ...point,
    category: isMapSymbol(item.category)
      ? item.category
      : (resolvePlaceSymbol(place) ?? defaultMapSymbol),
  };
}
