/*
 * Turns a text catalogue into groups of map symbols once, when the module loads, and looks symbols
 * up by code. Each built-in symbol gets the id of its group and a colour, its own or a shade of
 * the group's. The flat list of built-in symbols is the default for the lookups, and callers may
 * pass another in its place. An unknown code doesn't fail: it gets a pin, a general label or gray.
 */
import type { MapSymbol } from "../state/types";

/**
 * The color is the one in the heading. mapSymbolColor gives it to pins of the whole group, while
 * the shades stay on the symbols.
 */
export interface MapSymbolGroup {
  id: string;
  name: string;
  color: string;
  /**
   * Required because the parser fills every field; a custom symbol can come without an emoji or a
   * group.
   */
  symbols: Required<MapSymbol>[];
}

// A group with its colour, then its symbols. Some have a colour of their own.
const catalogue = `
oznaceni #F5A524 Označení
  star ⭐ Oblíbené #F5A524
  heart ❤️ Srdcovka #EF4C6B
  cart 🧺 Kvelo #0E9B8F
  home 🏠 Domov #4A8FE7
  flag 🚩 Zjistit #9B6BD6
  pin 📍 Označené místo
  check ✅ Hotovo
  warning ⚠️ Pozor
  question ❓ Nejasné
  idea 💡 Nápad
  photo 📷 Vyfotit
  gift 🎁 Dárek
  calendar 📅 Schůzka
  time ⏰ Časově omezené
  money 💰 Cena
  city 🏙️ Město
  village 🏘️ Obec
  world 🌍 Země

nakupy #0E9B8F Nákupy
  mall 🏬 Nákupní centrum
  grocery 🏪 Večerka
  bakery 🥐 Pekárna
  butcher 🥩 Řeznictví
  greengrocer 🥕 Ovoce a zelenina
  fishmonger 🐟 Rybárna
  dairy 🧀 Mlékárna
  drugstore 🧴 Drogerie
  pharmacy 💊 Lékárna
  florist 💐 Květinářství
  clothes 👕 Oblečení
  shoes 👟 Obuv
  jewelry 💍 Klenoty
  optician 👓 Optika
  books 📚 Knihkupectví
  stationery ✏️ Papírnictví
  toys 🧸 Hračky
  electronics 💻 Elektronika
  mobile 📱 Mobily
  furniture 🛋️ Nábytek
  hardware 🔨 Železářství
  garden 🌱 Zahradnictví
  petshop 🐶 Potřeby pro zvířata
  kiosk 🗞️ Trafika
  farmmarket 🥬 Farmářský trh
  secondhand 🧥 Sekáč
  winery 🍷 Vinotéka
  sportshop 🎽 Sportovní potřeby
  bikeshop 🚲 Cykloprodejna
  baby 🍼 Pro děti

jidlo #D0483F Jídlo a pití
  restaurant 🍽️ Restaurace
  fastfood 🍔 Fast food
  pizza 🍕 Pizzerie
  sushi 🍣 Sushi
  kebab 🌯 Kebab
  asian 🍜 Asijská kuchyně
  grill 🍖 Grill
  cafe ☕ Kavárna
  sweets 🧁 Cukrárna
  icecream 🍦 Zmrzlina
  pub 🍺 Hospoda
  bar 🍸 Bar
  winebar 🥂 Vinárna
  brewery 🍻 Pivovar
  teahouse 🫖 Čajovna
  breakfast 🥞 Snídaně
  candy 🍬 Sladkosti
  foodtruck 🌭 Stánek s jídlem
  vending 🥤 Automat
  drinkwater 🚰 Pitná voda

doprava #1FAFE0 Doprava
  fuel ⛽ Čerpací stanice
  charger 🔌 Nabíjecí stanice
  parking 🅿️ Parkoviště
  carwash 🧽 Myčka
  carrepair 🔧 Autoservis
  tires 🛞 Pneuservis
  bus 🚌 Zastávka
  tram 🚋 Tramvaj
  metro 🚇 Metro
  train 🚆 Nádraží
  airport ✈️ Letiště
  port ⛴️ Přístav
  taxi 🚕 Taxi
  bike 🚴 Kolo
  scooter 🛴 Koloběžka
  car 🚗 Auto
  truck 🚚 Nákladní doprava
  motorway 🛣️ Dálnice
  crossing 🚦 Křižovatka
  bridge 🌉 Most

penize #2FA8A0 Peníze a úřady
  atm 🏧 Bankomat
  bank 🏦 Banka
  post 📮 Pošta
  exchange 💱 Směnárna
  office 🏛️ Úřad
  police 🚓 Policie
  fire 🚒 Hasiči
  parcelbox 📦 Výdejní box
  pickup 🛍️ Výdejní místo

zdravi #9B6BD6 Zdraví a služby
  hospital 🏥 Nemocnice
  doctor 🩺 Lékař
  dentist 🦷 Zubař
  vet 🐾 Veterinář
  lab 🧪 Laboratoř
  hairdresser 💇 Kadeřník
  barber 💈 Holič
  beauty 💅 Kosmetika
  spa 🧖 Wellness
  massage 💆 Masáže
  laundry 🧼 Prádelna
  tailor 🧵 Švadlena
  repair 🛠️ Opravna
  locksmith 🔑 Klíče
  copyshop 🖨️ Kopírka
  waste 🗑️ Odpad
  recycling ♻️ Sběrný dvůr
  toilet 🚻 Toalety
  charity 🤝 Charita

volnycas #E07A3F Volný čas
  gym 🏋️ Fitness
  swim 🏊 Bazén a koupaliště
  aquapark 🌊 Aquapark
  beach 🏖️ Pláž
  playground 🧒 Dětské hřiště
  park 🌳 Park
  forest 🌲 Les
  nature 🏞️ Příroda
  cave 🕳️ Jeskyně
  viewpoint 🔭 Rozhledna
  castle 🏰 Hrad a zámek
  church ⛪ Kostel
  museum 🖼️ Muzeum a galerie
  theatre 🎭 Divadlo
  cinema 🎬 Kino
  concert 🎤 Koncert
  music 🎵 Hudba
  library 📖 Knihovna
  zoo 🦁 Zoo
  stadium 🏟️ Stadion
  football ⚽ Fotbal
  tennis 🎾 Tenis
  golf ⛳ Golf
  ski ⛷️ Sjezdovka
  skate 🛹 Skatepark
  climbing 🧗 Lezení
  bowling 🎳 Bowling
  fishing 🎣 Rybaření
  hike 🥾 Turistika
  camp ⛺ Kemp
  caravan 🚐 Karavan
  hotel 🏨 Ubytování
  festival 🎪 Festival
  dogpark 🐕 Výběh pro psy

domov #4A8FE7 Domov a práce
  work 💼 Práce
  school 🎓 Škola
  kindergarten 🎒 Školka
  university 🏫 Univerzita
  family 👨‍👩‍👧 Rodina
  friends 🧑‍🤝‍🧑 Přátelé
  cottage 🏡 Chata
  flat 🏢 Bytový dům
  garage 🚘 Garáž
  warehouse 🏭 Sklad
  construction 🚧 Stavba
`;

/**
 * Only a fully empty line splits groups; spaces on it would join two groups into one. Trimming
 * drops the line break at the start, which would otherwise leave the first heading empty.
 */
export const mapSymbolGroups: MapSymbolGroup[] = catalogue
  .trim()
  .split("\n\n")
  .map((text) => {
    const [heading = "", ...rows] = text.split("\n");
    // The name takes all the remaining words: "jidlo #D0483F Jídlo a pití" leaves "Jídlo", "a" and
    // "pití", joined again below.
    const [id = "", color = "", ...name] = heading.split(" ");
    // The position counts from 0 within the group and drives the shade, so a row added in the
    // middle recolours those after it that have no colour of their own.
    const symbols = rows.map((row, position) => {
      // Two spaces, a code, an emoji, a label and perhaps a colour. The label must be lazy, or it
      // would swallow the colour: the star row gives "Oblíbené" and "#F5A524". A row that doesn't
      // fit yields empty strings instead of an error, and a code may hold only ASCII letters,
      // digits and underscores.
      const [, code = "", emoji = "", label = "", own] =
        /^ {2}(\w+) (\S+) (.+?)(?: (#\w+))?$/.exec(row) ?? [];
      // A function declaration is hoisted, so shade can be called here while the module loads,
      // though it stands at the end.
      return { code, emoji, label, group: id, color: own ?? shade(color, position) };
    });
    return { id, name: name.join(" "), color, symbols };
  });

/** For places that fit no other. */
export const defaultMapSymbol = "pin";

/** The symbols that a place on the map can have, besides the user's own. */
export const builtInMapSymbols = mapSymbolGroups.flatMap(({ symbols }) => symbols);

export const mapSymbolEmojis = builtInMapSymbols.map(({ emoji }) => emoji);

/**
 * Codes from the catalogue: the five rows that have a colour of their own.
 */
export const favouriteSymbolCodes = ["star", "heart", "cart", "home", "flag"];

/** The heading under which the user's own symbols are shown. */
export const customSymbolGroup = { id: "vlastni", name: "Vlastní kategorie" };

export const unknownSymbolColor = "#8C95A0";

type SymbolCode = string | null | undefined;
type Symbols = readonly MapSymbol[];

/**
 * Gives the first symbol with the code, or undefined, for which each lookup below has its own
 * fallback.
 */
const findSymbol = (code: SymbolCode, symbols: Symbols) =>
  symbols.find((symbol) => symbol.code === code);

/**
 * A given list replaces the built-in one, so looking up "cafe" in a list of custom symbols alone
 * gives 📍. So does a symbol without an emoji.
 */
export function mapSymbolEmoji(code: SymbolCode, symbols: Symbols = builtInMapSymbols): string {
  return findSymbol(code, symbols)?.emoji ?? "📍";
}

export function mapSymbolLabel(code: SymbolCode, symbols: Symbols = builtInMapSymbols): string {
  return findSymbol(code, symbols)?.label ?? "Označené místo";
}

/** The color of a pin: that of the symbol's group, or its own for a custom symbol. */
export function mapSymbolColor(code: SymbolCode, symbols: Symbols = builtInMapSymbols): string {
  const symbol = findSymbol(code, symbols);
  // Searched among the built-in groups whatever list was passed, so a symbol without a group, or
  // with one not found there, falls through to its own colour.
  const group = mapSymbolGroups.find(({ id }) => id === symbol?.group);
  // The group comes first: "pin" gives #F5A524, not the #A7F86D stored on the symbol.
  return group?.color ?? symbol?.color ?? unknownSymbolColor;
}

/** Colours near the group's own, so that neighbours in it differ. */
function shade(color: string, position: number): string {
  // Hex pairs after the "#", scaled to 0–1. The colour needs six digits and must not be a gray:
  // equal channels make the range 0, and the hue would be NaN.
  const [red = 0, green = 0, blue = 0] = [1, 3, 5].map(
    (start) => Number.parseInt(color.slice(start, start + 2), 16) / 255,
  );
  const max = Math.max(red, green, blue);
  const min = Math.min(red, green, blue);
  const range = max - min;
  // Hue in steps of 60 degrees, counted from the strongest channel. In #0E9B8F green leads, so
  // (143 - 14) / 141 + 2 is about 2.91, a hue of 175 degrees.
  const sixth =
    max === red
      ? (green - blue) / range
      : max === green
        ? (blue - red) / range + 2
        : (red - green) / range + 4;
  const saturation = range / (1 - Math.abs(max + min - 1));
  // Each row turns the hue by another 10 degrees. The added 360 keeps it positive for reds with
  // more blue than green, since % below would keep a minus sign.
  const hue = sixth * 60 + 8 + 10 * position + 360;
  // Three lightness levels take turns, so that neighbours differ by more than 10 degrees of hue.
  const lightness = [0.56, 0.42, 0.7][position % 3] ?? 0;
  const reach = saturation * Math.min(lightness, 1 - lightness);
  // The usual HSL to RGB conversion, with 0, 8 and 4 for red, green and blue. "mall", at position
  // 0, has a hue of 183 degrees, lightness 0.56 and a reach of 0.37, which gives #31E3EC.
  return `#${[0, 8, 4]
    .map((channel) => {
      const place = (channel + hue / 30) % 12;
      const value = lightness - reach * Math.max(-1, Math.min(place - 3, 9 - place, 1));
      return Math.round(value * 255)
        .toString(16)
        .padStart(2, "0");
    })
    .join("")}`.toUpperCase();
}
