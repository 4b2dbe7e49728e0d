import { distanceMeters, type Point } from "../src/utils/geo.ts";

// An invented town around the sample household: all that the local map service knows.

const categoryTable = `
Nákupy
  potraviny 🧺 Potraviny
  nakupni-centrum 🏬 Nákupní centra
  pekarna 🥐 Pekárny
  reznictvi 🥩 Řeznictví
  drogerie 🧴 Drogerie
  lekarna 💊 Lékárny
  kvetinarstvi 💐 Květinářství

Jídlo a pití
  restaurace 🍽️ Restaurace
  kavarna ☕ Kavárny
  hospoda 🍺 Hospody

Doprava a služby
  benzinka ⛽ Čerpací stanice
  parkoviste 🅿️ Parkoviště
  mhd 🚌 Zastávky
  bankomat 🏧 Bankomaty
  posta 📮 Pošty

Volný čas
  hriste 🧒 Hřiště
  koupaliste 🏊 Koupaliště
  kino 🎬 Kina
  pamatka 🏰 Památky`;

export const sampleCategories = categoryTable
  .trim()
  .split("\n\n")
  .flatMap((text) => {
    const [group, ...rows] = text.split("\n");
    return rows.map((row) => {
      const [id, icon, ...name] = row.trim().split(" ");
      return { id, icon, name: name.join(" "), group };
    });
  });

export interface SamplePlace {
  name: string;
  label: string;
  address?: string;
  /** What the service gives in place of an address for a place without one. */
  location?: string;
  lat: number;
  lng: number;
  type: string;
  categoryId?: string;
}

type Row = [name: string, label: string, street: string, lat: number, lng: number, id: string];

const pointsOfInterest: Row[] = [
  ["Albert", "Supermarket", "Polská 1", 49.5893, 17.2767, "potraviny"],
  ["Drogerie Pivoňka", "Drogerie", "Polská 1", 49.5896, 17.2772, "drogerie"],
  ["Potraviny U Lípy", "Potraviny", "Lipová 3", 49.5878, 17.2641, "potraviny"],
  ["Supermarket Klas", "Supermarket", "Mlýnská 14", 49.5912, 17.2583, "potraviny"],
  ["Večerka Na Rohu", "Potraviny", "Školní 2", 49.5851, 17.2574, "potraviny"],
  ["Bio obchod Semínko", "Potraviny", "Kaštanová 9", 49.5957, 17.2622, "potraviny"],
  ["Potraviny Nové Sady", "Potraviny", "Sadová 40", 49.5772, 17.2561, "potraviny"],
  ["Nákupní centrum Mlýn", "Nákupní centrum", "Mlýnská 30", 49.5884, 17.2566, "nakupni-centrum"],
  ["Pekárna Zrnko", "Pekárna", "Mlýnská 6", 49.5906, 17.2611, "pekarna"],
  ["Pekárna U Mostu", "Pekárna", "Říční 11", 49.5931, 17.2679, "pekarna"],
  ["Pekárna Makovka", "Pekárna", "Zahradní 21", 49.5823, 17.2648, "pekarna"],
  ["Řeznictví Vondra", "Řeznictví", "Tržní 4", 49.5919, 17.2548, "reznictvi"],
  ["Řeznictví Na Špici", "Řeznictví", "Polní 17", 49.5862, 17.2712, "reznictvi"],
  ["Drogerie Levandule", "Drogerie", "Kaštanová 2", 49.5941, 17.2597, "drogerie"],
  ["Lékárna U Anděla", "Lékárna", "Mlýnská 2", 49.5889, 17.2619, "lekarna"],
  ["Lékárna Meduňka", "Lékárna", "Nemocniční 5", 49.5858, 17.2461, "lekarna"],
  ["Květinářství Kopretina", "Květinářství", "Tržní 9", 49.5927, 17.2569, "kvetinarstvi"],
  ["Restaurace Pod Kaštany", "Restaurace", "Kaštanová 15", 49.5949, 17.2646, "restaurace"],
  ["Pizzerie Bazalka", "Pizzerie", "Říční 3", 49.5915, 17.2652, "restaurace"],
  ["Bistro Lžička", "Bistro", "Školní 12", 49.5867, 17.2588, "restaurace"],
  ["Cukrárna U Věže", "Cukrárna", "Dolní náměstí 8", 49.5925, 17.2531, "kavarna"],
  ["Kavárna Pod Hodinami", "Kavárna", "Tržní 1", 49.5899, 17.2579, "kavarna"],
  ["Kavárna Zrcadlo", "Kavárna", "Říční 20", 49.5964, 17.2693, "kavarna"],
  ["Hospoda U Splavu", "Hospoda", "Říční 34", 49.5838, 17.2689, "hospoda"],
  ["Čerpací stanice Kapka", "Čerpací stanice", "Průmyslová 8", 49.5804, 17.2791, "benzinka"],
  ["P+R Nové Sady", "Parkoviště", "Sadová 2", 49.5788, 17.2529, "parkoviste"],
  ["Parkovací dům Tržní", "Parkoviště", "Tržní 22", 49.5903, 17.2537, "parkoviste"],
  ["Lipová", "Zastávka autobusu", "Lipová 1", 49.5874, 17.2622, "mhd"],
  ["Mlýnská", "Zastávka tramvaje", "Mlýnská 18", 49.5921, 17.2603, "mhd"],
  ["Bankomat Tržní", "Bankomat", "Tržní 6", 49.5911, 17.2557, "bankomat"],
  ["Pošta Říční", "Pošta", "Říční 7", 49.5902, 17.2668, "posta"],
  ["Hřiště U Draka", "Dětské hřiště", "Zahradní 5", 49.5846, 17.2631, "hriste"],
  ["Koupaliště Vlnka", "Koupaliště", "Plavecká 1", 49.6012, 17.2388, "koupaliste"],
  ["Kino Oko", "Kino", "Kaštanová 28", 49.5972, 17.2571, "kino"],
  ["Stará vodárenská věž", "Památka", "Vodárenská 1", 49.5983, 17.2484, "pamatka"],
];

export const samplePlaces: SamplePlace[] = [
  ...pointsOfInterest.map(([name, label, street, lat, lng, categoryId]) => {
    return { name, label, address: `${street}, Olomouc`, lat, lng, type: "poi", categoryId };
  }),
  {
    name: "Rozhledna Na Kopečku",
    label: "Rozhledna",
    location: "Olomoucký kraj",
    lat: 49.6291,
    lng: 17.3376,
    type: "poi",
    categoryId: "rozhledna",
  },
  ...(
    [
      ["Lipová", "Olomouc", 49.5871, 17.2649, "street"],
      ["Mlýnská", "Olomouc", 49.5901, 17.2594, "street"],
      ["Olomouc", "Olomoucký kraj", 49.5938, 17.2509, "municipality"],
      ["Samotišky", "Olomoucký kraj", 49.6264, 17.3289, "municipality"],
      ["Karlova Studánka", "Moravskoslezský kraj", 50.0731, 17.3064, "municipality"],
    ] as const
  ).map(([name, address, lat, lng, kind]) => {
    return { name, label: "", address, lat, lng, type: `regional.${kind}` };
  }),
];

const streets = ["Akátová", "Březová", "Habrová", "Javorová", "Jedlová", "Olšová", "Topolová"];

/** Houses stand this far around the town's places. */
const builtUpMeters = 1000;

export const nearestFirst = (places: readonly SamplePlace[], to: Point) =>
  places.toSorted((a, b) => distanceMeters(to, a) - distanceMeters(to, b));

/**
 * In town, one address for each plot of about 10 m, which repeats only kilometers away. Away from
 * houses only the nearest municipality, so that many points share it.
 */
export function sampleAddressAt({ lat, lng }: Point): SamplePlace {
  const isNear = (place: SamplePlace) => distanceMeters(place, { lat, lng }) <= builtUpMeters;
  if (!samplePlaces.some((place) => place.type === "poi" && place.address && isNear(place))) {
    const municipalities = samplePlaces.filter(({ type }) => type === "regional.municipality");
    return nearestFirst(municipalities, { lat, lng })[0]!;
  }
  const row = Math.abs(Math.round(lat * 10_000));
  const column = Math.abs(Math.round(lng * 7000));
  const street = streets[Math.floor(row / 99) % streets.length];
  const name = `${street} ${(column % 900) + 100}/${(row % 99) + 1}`;
  return { name, label: "Adresa", address: `${name}, Olomouc`, lat, lng, type: "regional.address" };
}
