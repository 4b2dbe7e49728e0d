import type { Map as LeafletMap } from "leaflet";
import { builtInMapSymbols, unknownSymbolColor } from "../../catalogue/mapSymbols";
import type { MapSymbol } from "../../state/types";
import type { Point } from "../../utils/geo";
import { safeColor, textElement } from "./safeContent";

const clusterMergeRadius = 48;

/** Greedy: each place joins the first group whose centre is near enough on the screen. */
export function clusterPlaces<Place extends Point>(
  map: Pick<LeafletMap, "project" | "unproject">,
  places: readonly Place[],
  zoom: number,
) {
  const groups: { places: Place[]; x: number; y: number }[] = [];
  for (const place of places) {
    const { x, y } = map.project([place.lat, place.lng], zoom);
    const group = groups.find(
      (centre) => (centre.x - x) ** 2 + (centre.y - y) ** 2 <= clusterMergeRadius ** 2,
    );
    if (group) {
      const count = group.places.push(place);
      group.x += (x - group.x) / count;
      group.y += (y - group.y) / count;
    } else groups.push({ places: [place], x, y });
  }
  return groups.map(({ places, x, y }) => ({ places, latlng: map.unproject([x, y], zoom) }));
}

type Marked = { symbol?: string | null };

/** The symbols that occur among the places, in catalogue order. */
export function symbolTally(
  places: readonly Marked[],
  symbols: readonly MapSymbol[] = builtInMapSymbols,
) {
  const counts = new Map<Marked["symbol"], number>();
  for (const { symbol } of places) counts.set(symbol, (counts.get(symbol) ?? 0) + 1);
  return symbols
    .filter(({ code }) => counts.has(code))
    .map((symbol) => ({ ...symbol, count: counts.get(symbol.code) ?? 0 }));
}

function svgElement(name: string, attributes: Record<string, string | number>): SVGElement {
  const element = document.createElementNS("http://www.w3.org/2000/svg", name);
  for (const [key, value] of Object.entries(attributes)) element.setAttribute(key, String(value));
  return element;
}

/** A ring split by symbol, clockwise from the top, around the count. Unknown symbols leave a gap. */
export function clusterRing(places: readonly Marked[], symbols: readonly MapSymbol[]): HTMLElement {
  const ring = svgElement("svg", { class: "mcl-ring", viewBox: "0 0 42 42" });
  let before = 0;
  for (const { color, count } of symbolTally(places, symbols)) {
    const share = (count / places.length) * 100;
    ring.append(
      // This radius makes the circumference 100, so dashes are percentages.
      svgElement("circle", {
        cx: 21,
        cy: 21,
        r: 15.915,
        stroke: safeColor(color, unknownSymbolColor),
        "stroke-dasharray": `${share.toFixed(2)} ${(100 - share).toFixed(2)}`,
        "stroke-dashoffset": (25 - before).toFixed(2),
      }),
    );
    before += share;
  }
  const content = textElement("");
  content.append(ring, textElement(String(places.length), "mcl-count"));
  return content;
}
