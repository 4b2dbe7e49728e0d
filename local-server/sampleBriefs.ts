// What the local server knows about the places of its invented town, by their kind.

import type { ServerResponse } from "node:http";
import { foldSearchText } from "../src/utils/foldSearchText.ts";
import { type SamplePlace, samplePlaces } from "./sampleMap.ts";

const closed = "Zavřeno";

type Week = [workdays: string, saturday: string, sunday: string];

/** Kinds that are missing here have no opening hours. */
const weeks: Record<string, Week | undefined> = {
  potraviny: ["7:00–21:00", "7:00–21:00", "8:00–20:00"],
  "nakupni-centrum": ["9:00–21:00", "9:00–21:00", "9:00–20:00"],
  pekarna: ["6:00–18:00", "7:00–12:00", closed],
  reznictvi: ["7:30–12:00, 13:00–17:30", "7:30–11:30", closed],
  drogerie: ["8:00–19:00", "8:00–14:00", closed],
  lekarna: ["7:30–18:00", "8:00–12:00", closed],
  kvetinarstvi: ["8:00–18:00", "8:00–13:00", closed],
  restaurace: ["11:00–22:00", "11:00–23:00", "11:00–21:00"],
  kavarna: ["8:00–19:00", "9:00–19:00", "10:00–18:00"],
  hospoda: ["15:00–1:00", "15:00–2:00", "15:00–22:00"],
  benzinka: ["nonstop", "nonstop", "nonstop"],
  posta: ["8:00–18:00", "8:00–12:00", closed],
  koupaliste: ["10:00–20:00", "9:00–20:00", "9:00–20:00"],
  kino: ["15:00–23:00", "13:00–23:00", "13:00–22:00"],
  pamatka: [closed, "10:00–17:00", "10:00–17:00"],
};

export function sampleHours({ categoryId = "" }: SamplePlace) {
  const week = weeks[categoryId];
  if (!week) return {};
  const [workdays, saturday, sunday] = week;
  return {
    hours: `Po-Pá ${workdays}, So ${saturday}, Ne ${sunday}`,
    hoursDays: [...Array(5).fill(workdays), saturday, sunday].map((text, dow) => ({ dow, text })),
  };
}

/** Numbers and domains that reach nobody. */
export function sampleContacts(place: SamplePlace) {
  return {
    phone: `+420 000 585 ${100 + Math.max(0, samplePlaces.indexOf(place))}`,
    website: `www.${foldSearchText(place.name).replace(/[^a-z]+/g, "-")}.example`,
  };
}

export function sampleBrief(place: SamplePlace, origin: string) {
  const { name, label, address = place.location } = place;
  const contacts = sampleContacts(place);
  const page = `https://${contacts.website}/o-nas`;
  return {
    name,
    kind: label,
    summary: `${label} na adrese ${address}. Ukázkový rozbor vymyšleného místa.`,
    whatToExpect: "Klidné místo, kam chodí hlavně lidé ze sousedství. Nejživěji je tu odpoledne.",
    analysis: `Podle vlastních stránek je ${name} ve čtvrti přes dvacet let. Více na ${page}.`,
    tips: ["Nejméně lidí tu bývá ve všední den dopoledne.", "Zaparkovat se dá v boční ulici."],
    payment: "Hotově i kartou",
    access: "Bezbariérový vstup, projede i kočárek",
    pages: [
      {
        url: page,
        title: `${name} – o nás`,
        extract: "Jsme tu pro vás od roku 2003.",
        takeaway: "O svátcích je lepší si otevírací dobu ověřit.",
      },
    ],
    photos: samplePhotoCaptions.map((caption, index) => ({
      url: `${origin}/sample-photos/${index}.svg`,
      caption,
      sourceUrl: page,
    })),
    ...sampleHours(place),
    hoursNote: weeks[place.categoryId ?? ""] && "O státních svátcích se může lišit.",
    ...contacts,
  };
}

const samplePhotoCaptions = ["Vchod", "Pohled z ulice"];

/** An SVG image of a shop front. */
export function samplePhoto(index: number): string {
  const [sky, wall, awning] =
    index % 2 ? ["#f6dfc4", "#c98b6b", "#3f7f74"] : ["#cfe6f5", "#f3ead8", "#d0483f"];
  return `<svg xmlns="http://www.w3.org/2000/svg" width="640" height="480" viewBox="0 0 64 48">
<path fill="${sky}" d="M0 0h64v48H0z"/><path fill="${wall}" d="M8 9h48v33H8z"/>
<path fill="#b9b6ae" d="M0 42h64v6H0z"/><path fill="#56707f" d="M13 26h22v11H13zM41 26h10v16H41z"/>
<path stroke="#fff" stroke-width="7" d="M6 20h52"/>
<path stroke="${awning}" stroke-width="7" stroke-dasharray="4" d="M6 20h52"/></svg>`;
}

export const samplePhotoPath = /^\/sample-photos\/(\d)\.svg$/;

export function sendSamplePhoto(path: string, response: ServerResponse) {
  response.writeHead(200, { "Content-Type": "image/svg+xml", "Cache-Control": "max-age=3600" });
  response.end(samplePhoto(Number(samplePhotoPath.exec(path)?.[1])));
}
