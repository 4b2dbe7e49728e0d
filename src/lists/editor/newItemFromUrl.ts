import { defaultMapSymbol } from "../../catalogue/mapSymbols";
import { resolvePlaceSymbol } from "../../catalogue/placeSymbols";
import type { ListItem } from "../../state/types";

/** Initial values of a new item, from the query of the editor's URL. */
export function newItemFromUrl(
  url: string,
  isMapSymbol: (code: string) => boolean,
): Partial<ListItem> {
  const query = new URLSearchParams(url.split("?")[1]);
  const text = (key: string) => query.get(key) ?? "";
  const [lat, lng] = [text("lat"), text("lng")].map((value) =>
    value ? Number(value) : Number.NaN,
  );
  const item = { name: text("name"), addr: text("addr"), category: text("category") };
  if (!Number.isFinite(lat) || !Number.isFinite(lng)) return item;
  const place = {
    name: item.name,
    label: text("label"),
    type: text("type"),
    categoryId: text("categoryId"),
  };
  return {
    ...item,
    lat,
    lng,
    category: isMapSymbol(item.category)
      ? item.category
      : (resolvePlaceSymbol(place) ?? defaultMapSymbol),
  };
}
