import { expect, it } from "vitest";
import { placeBriefOf } from "../sync/calls/googlePlaces";
import { directionsHref, linkifySegments, phoneHref } from "./links";
import { briefRefreshOffer, formatBriefAge, hasBriefContent } from "./placeBrief";

it.each([
  ["Viz www.obchod.cz.", "", "Viz <www.obchod.cz https://www.obchod.cz/>."],
  ["Viz www.obchod.cz.", "Obchod.cz Praha", "Viz www.obchod.cz."],
  ["(http://a.cz/b_(c))", "", "(<http://a.cz/b_(c) http://a.cz/b_(c)>)"],
  ["[web](obchod.cz)!", "", "<web https://obchod.cz/>!"],
  ["[napiš](mailto:info@obchod.cz)", "", "[napiš](mailto:info@obchod.cz)"],
  ["[x](javascript://a.cz/%0Aalert)", "", "[x](javascript://a.cz/%0Aalert)"],
])("links %s beside the name %j", (text, blocked, expected) => {
  const parts = linkifySegments(text, blocked).map((part) =>
    part.type === "link" ? `<${part.value} ${part.href}>` : part.value,
  );
  expect(parts.join("")).toBe(expected);
});

it.each([
  ["+420 222 111 333", "tel:+420222111333"],
  ["222 111 333, 777 111 222", "tel:222111333"],
  ["1188", null],
])("dials %s", (text, href) => expect(phoneHref(text)).toBe(href));

it("encodes the brackets of a name in a geo link", () => {
  expect(directionsHref(50, 14, "Lidl (A)", true)).toBe("geo:50,14?q=50,14(Lidl%20%28A%29)");
});

it("takes what it can from a brief with odd fields", () => {
  const brief = placeBriefOf({
    summary: 7,
    tips: [" ", null],
    pages: [{ title: "bez adresy" }],
    photos: "x",
    phone: " 222 ",
    hoursDays: [{ dow: 7, text: "8-9" }, null, { dow: 1, text: "8-9" }],
  });
  expect(brief).toMatchObject({ phone: "222", hoursDays: [{ dow: 1, text: "8-9" }] });
  expect(hasBriefContent(brief)).toBe(false);
});

const cachedAt = "2024-01-01T00:00:00Z";
const after = (minutes: number) => Date.parse(cachedAt) + minutes * 60_000;

it.each([
  [0.9, "právě teď"],
  [90, "před 2 hodinami"],
  [36 * 60, "před 2 dny"],
])("names an age of %d minutes", (minutes, text) => {
  expect(formatBriefAge(cachedAt, after(minutes))).toBe(text);
});

it("offers a refresh after a week, and never while one is pending", () => {
  const brief = placeBriefOf({ cachedAt });
  const week = after(7 * 1440);
  expect(briefRefreshOffer({ brief }, week - 1)).toEqual({ offer: false, availableAt: week });
  expect(briefRefreshOffer({ brief }, week).offer).toBe(true);
  expect(briefRefreshOffer({ brief, pending: true }, week).offer).toBe(false);
});
