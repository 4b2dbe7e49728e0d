import type { MapyPlace } from "../sync/calls/mapy";
import type { MapSelection } from "./selection";

/** What the map service is called in texts. */
export const mapyBrand = "Mapy";

export const searchFailedText = "Hledání se nepodařilo. Zkus to znovu.";
export const nothingFoundText = "Nic nenalezeno — zkus jiný název.";
export const searchNeedsAccountText = `Vyhledávání potřebuje účet ${mapyBrand} na serveru.`;

type Described = Partial<Pick<MapyPlace, "name" | "label" | "type">>;

export const placeDisplayName = (place: Described) => place.name || place.label || "Místo";

export function selectionOfFound(place: MapyPlace): MapSelection {
  const { label, address, lat, lng, type, categoryId } = place;
  return { name: placeDisplayName(place), label, address, lat, lng, type, categoryId };
}

const poiEmojis = [
  [/supermarket|hypermarket|potravin|nákupní|obchod|market/i, "🧺"],
  [/pekárn|pečivo/i, "🥐"],
  [/lékárn/i, "💊"],
  [/drogeri/i, "🧴"],
  [/restaurac|hospod|bistro|jídeln|pizzer/i, "🍽️"],
  [/kavárn|café/i, "☕"],
  [/benzin|čerpac/i, "⛽"],
  [/bankomat|banka/i, "🏧"],
  [/pošt/i, "📮"],
  [/parkovi/i, "🅿️"],
  [/pláž/i, "🏖️"],
  [/hrad|zámek|zřícenin|památník|pomník|památka/i, "🏰"],
  [/přírodní|vodopád|jeskyn|rybník|jezero/i, "🌲"],
] as const;

const regions = [
  { prefix: "regional.street", label: "Ulice" },
  { prefix: "regional.address", label: "Adresa" },
  { prefix: "regional.municipality", label: "Obec", emoji: "🏙️" },
  { prefix: "regional.region", label: "Region", emoji: "🏙️" },
  { prefix: "regional.country", label: "Země", emoji: "🌍" },
];

const regionOf = (type = "") => regions.find(({ prefix }) => type.startsWith(prefix));

/** For a search result whose category has no known icon. */
export function poiEmoji({ label = "", name = "", type }: Described): string {
  // The town of Hradec is no castle.
  const region = regionOf(type);
  const text = region ? label : `${label} ${name}`;
  return poiEmojis.find(([pattern]) => pattern.test(text))?.[1] ?? region?.emoji ?? "📍";
}

export const regionalTypeLabel = (type: string) => regionOf(type)?.label ?? "";
