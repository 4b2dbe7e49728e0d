/*
 * Finds a built-in map symbol for a described place, and an emoji for a place shared by somebody
 * else. The category id is tried first, then the label, the label with the name, and last the type
 * of region. Texts go through an ordered table of patterns, so special rules must stand above
 * general ones. The results are codes from the mapSymbols catalogue; a code that isn't there would
 * show as a plain pin.
 */
import { builtInMapSymbols, mapSymbolEmoji, mapSymbolEmojis } from "./mapSymbols";

/** By the map service's category id. */
const mapyCategorySymbols = new Map(
  Object.entries({
    potraviny: "cart",
    "nakupni-centrum": "mall",
    pekarna: "bakery",
    reznictvi: "butcher",
    drogerie: "drugstore",
    lekarna: "pharmacy",
    kvetinarstvi: "florist",
    obleceni: "clothes",
    papirnictvi: "stationery",
    trafika: "kiosk",
    restaurace: "restaurant",
    kavarna: "cafe",
    hospoda: "pub",
    benzinka: "fuel",
    nabijecka: "charger",
    parkoviste: "parking",
    mhd: "bus",
    autoservis: "carrepair",
    bankomat: "atm",
    banka: "bank",
    posta: "post",
    zdravotnictvi: "hospital",
    veterinar: "vet",
    kadernictvi: "hairdresser",
    policie: "police",
    ubytovani: "hotel",
    sport: "gym",
    koupaliste: "swim",
    hriste: "playground",
    divadlo: "theatre",
    kino: "cinema",
    galerie: "museum",
    rozhledna: "viewpoint",
    kostel: "church",
    pamatka: "castle",
    priroda: "nature",
    plaz: "beach",
  }),
);

/** In order: the first pattern found in the lower-cased text wins. */
const placeNameSymbolRules = Object.entries({
  aquapark: /aquapark|akvapark|aquacentr/,
  swim: /bazén|plovárn|koupali|plavec|plavání|lázně/,
  beach: /pláž|beach/,
  playground: /dětské hřiště|dětský koutek|playground/,
  football: /fotbal/,
  tennis: /tenis|squash/,
  golf: /golf/,
  ski: /sjezdov|lanovka|ski|lyžař|vlek/,
  skate: /skatepark|pumptrack/,
  climbing: /lezeck|boulder/,
  bowling: /bowling|kuželn/,
  fishing: /rybník|rybářsk|rybolov/,
  hike: /turistick|rozcestník|naučná stezka/,
  camp: /kemp|tábořiš|camping/,
  caravan: /karavan/,
  gym: /posilovn|fitness|wellness centrum|gym(?!náz)/,
  spa: /sauna|wellness|termál/,
  massage: /masáž/,
  stadium: /stadion|sportovní hala|sportovní areál/,
  viewpoint: /rozhledna|vyhlídk/,
  // As a word only: "Vinohradská" and "Hradec Králové" are no castles.
  castle: /(?<!\p{L})hrad[uy]?(?!\p{L})|zámek|zřícenin|tvrz/u,
  church: /kostel|katedrál|kaple|klášter|bazilik|synagog/,
  museum: /muzeum|galeri(?!e park)|výstav/,
  theatre: /divadlo/,
  cinema: /kino|cinema/,
  concert: /koncert|filharmoni/,
  library: /knihovn/,
  zoo: /zoo(?!prodej)/,
  cave: /jeskyn|propast/,
  nature: /vodopád|přírodní|jezero|přehrad|studánk/,
  festival: /festival/,
  forest: /\bles\b|lesní|prales|hvozd|obora/,
  park: /\bpark\b|lesopark|zahrada|arboret|\bsady\b/,
  dogpark: /výběh pro psy|psí hřiště|psí louka/,
  hotel: /hotel|penzion|hostel|apartmán|ubytov|chalupa k/,
  pin: /památník|pomník|socha|památn/,
  pizza: /pizz/,
  sushi: /sushi/,
  kebab: /kebab|gyros/,
  asian: /vietnam|čínsk|thajsk|asijsk/,
  fastfood: /fast food|burger|hamburg|mcdonald|kfc/,
  grill: /grill|steak|barbecue/,
  sweets: /cukrárn|cukrářs/,
  icecream: /zmrzlin|gelat/,
  teahouse: /čajovn|čaj /,
  cafe: /kavárn|café|cafe|coffee|espresso/,
  brewery: /pivovar/,
  winebar: /vinárn|vinný sklep/,
  pub: /hospod|pivnic|hostinec|\bpub\b/,
  bar: /(?<!\p{L})bar(?!\p{L})|cocktail|koktejl|noční klub/u,
  breakfast: /snídan|brunch/,
  foodtruck: /stánek|občerstven|food truck/,
  vending: /automat na|prodejní automat|nápojový automat/,
  drinkwater: /pitná voda|pítko/,
  restaurant: /restaurac|restaurant|bistro|jídeln/,
  cart: /hypermarket|supermarket|potravin|obchod s potravin|(?<!\p{L})(lidl|kaufland|tesco|billa|penny|globus)(?!\p{L})/u,
  mall: /nákupní centrum|obchodní dům|galerie park|outlet/,
  grocery: /večerka|smíšené zboží|nonstop|samoobsluh/,
  bakery: /pekárn|pekařs|pečivo/,
  butcher: /řeznic|uzenářs|uzenin/,
  greengrocer: /ovoce a zelenin|zelinářs/,
  fishmonger: /rybárn/,
  dairy: /mlékárn|sýrárn/,
  drugstore: /drogeri|parfumeri|(?<!\p{L})rossmann(?!\p{L})/u,
  pharmacy: /lékárn|pharmacy/,
  florist: /květinář|květiny/,
  clothes: /oblečen|oděvy|butik/,
  shoes: /obuv/,
  jewelry: /klenot|zlatnic|šperk/,
  optician: /optik/,
  books: /knihkupectv|antikvariát/,
  stationery: /papírnic/,
  toys: /hračk/,
  electronics: /elektro/,
  mobile: /mobiln|telefon|operátor|vodafone|o2 |t-mobile/,
  furniture: /nábytek|bytové doplňk|ikea/,
  hardware: /železář|stavebnin|hobby|(?<!\p{L})obi(?!\p{L})/u,
  garden: /zahradnic|zahradní centrum/,
  petshop: /zooprodejn|chovatelsk|zverimex/,
  kiosk: /trafika|tabák/,
  farmmarket: /farmářsk|tržnic|tržiště/,
  secondhand: /second hand|sekáč|bazar/,
  winery: /vinotéka|vinařstv/,
  sportshop: /sportovní potřeb|sportovní zboží|decathlon/,
  bikeshop: /cyklosport|cykloservis|cykloprodejn|jízdní kola/,
  baby: /kočárk|kojeneck|dětské zboží/,
  fuel: /čerpací stanice|benzin|benzín/,
  charger: /nabíjecí|dobíjecí|nabíječk/,
  parking: /parkoviš|parkovací dům|záchytné park|parking|p\+r/,
  carwash: /automyčk|myčka|ruční mytí/,
  tires: /pneuservis|pneu/,
  carrepair: /autoservis|autoopravn|auto-moto|servis vozidel|stk/,
  metro: /stanice metra|\bmetro\b/,
  tram: /tramvaj/,
  train: /nádraží|železniční|vlakov/,
  airport: /letiš|airport/,
  port: /přístav|přívoz/,
  taxi: /taxi/,
  bus: /zastávka|autobus/,
  bike: /cyklostezk|půjčovna kol\b/,
  scooter: /koloběžk/,
  car: /půjčovna aut|autopůjčovn|autosalon/,
  truck: /nákladní/,
  motorway: /dálnic|mýtn|odpočívk|exit \d/,
  crossing: /křižovatk|kruhový objezd/,
  bridge: /\bmost|lávka|viadukt|tunel/,
  atm: /bankomat|atm/,
  bank: /banka|spořiteln/,
  post: /pošt/,
  exchange: /směnárn/,
  office: /úřad|radnic|magistrát/,
  police: /polici/,
  fire: /hasič/,
  parcelbox: /z-box|alzabox|výdejní box|balíkobox|parcel box/,
  pickup: /výdejní míst|pick.?up|výdej zboží|depo/,
  hospital: /nemocnic|pohotovost/,
  dentist: /zubař|zubní|stomatolog/,
  vet: /veterin/,
  lab: /laborator|laboratoř/,
  doctor: /lékař|ordinac|zdravotnic|praktik|ambulanc|klinik/,
  hairdresser: /kadeřnic|kadeřník/,
  barber: /holičstv|barber/,
  beauty: /kosmetik|kosmetick|manikúr|pedikúr/,
  laundry: /prádeln|čistírn/,
  tailor: /švadlen|krejčov/,
  repair: /opravn|servis|oprava/,
  locksmith: /klíč|zámečnic/,
  copyshop: /kopírk|kopírov|tiskárn/,
  recycling: /sběrný dvůr|sběrna|recykl/,
  waste: /odpadk|kontejner/,
  toilet: /toalet|záchod|wc\b/,
  charity: /charita|červený kříž/,
  kindergarten: /školka|mateřská škol|jesle/,
  university: /univerzit|vysoká škol|fakult|kolej/,
  school: /škol|gymnázium|učiliš/,
  work: /kancelář|cowork/,
  cottage: /chata|chalupa/,
  flat: /bytový dům|panelový dům/,
  garage: /garáž/,
  warehouse: /sklad|\bhala\b|výrobn|průmyslov|závod|fabrik/,
  construction: /stavb|staveniš/,
});

/**
 * Compared as prefixes, so "regional.municipality_part" must stand before "regional.municipality",
 * with which it also begins; the other way round, a village would become a city. Streets and
 * addresses have no row and can end as null.
 */
const regionTypeSymbols = [
  ["regional.municipality_part", "village"],
  ["regional.municipality", "city"],
  ["regional.region", "city"],
  ["regional.country", "world"],
] as const;

/**
 * Each field may be absent or null, and resolvePlaceSymbol then moves on to the next clue. The
 * type is a dotted path such as "regional.street".
 */
interface DescribedPlace {
  categoryId?: string | null;
  label?: string | null;
  name?: string | null;
  type?: string | null;
}

/**
 * Relies on Object.entries keeping the order in which the rules are written: "Cykloservis" meets
 * bikeshop before the "servis" of repair, and "Park Lesní" meets forest before park. A new rule
 * has to go above any broader one that it overlaps.
 */
function symbolForText(text: string): string | undefined {
  // The patterns are in lower case and have no i flag. Accents stay, so a name typed as "Lazne"
  // doesn't match "lázně".
  const lowerCase = text.toLowerCase();
  // In these patterns \b takes only ASCII letters, digits and the underscore as parts of a word,
  // hence the \p{L} checks in some of them: \bbar\b would find a bar in "Barča", because č counts
  // as a boundary. No pattern has the g flag, with which test would remember its position between
  // calls.
  return placeNameSymbolRules.find(([, pattern]) => pattern.test(lowerCase))?.[0];
}

/** The code of the built-in symbol that fits a found place, if any does. */
export function resolvePlaceSymbol(place: DescribedPlace | null | undefined): string | null {
  // The same answer as for a place that fits nothing, so callers need only one check.
  if (!place) return null;
  const { type } = place;
  // Without the fallback, an absent label would put the word "undefined" into the texts searched
  // below.
  const label = place.label ?? "";
  // A street, house or town is named after things that it isn't: "Kostelní 5", "Most".
  const name = type?.startsWith("regional.") ? "" : (place.name ?? "");
  // The first step that finds a code ends the search. The categories are a Map, so an id such as
  // "constructor" finds nothing, where a plain object would return an inherited function. The
  // space after the label lets patterns that end in one, such as "čaj ", match its last word. The
  // town "Most" with the label "Město" finds nothing by text, as its name was dropped, and gets
  // "city" from its type; with the name it would be a bridge.
  return (
    mapyCategorySymbols.get(place.categoryId ?? "") ??
    // The label says what the place is; a name may only say where ("Potraviny Mariánské Lázně").
    symbolForText(`${label} `) ??
    symbolForText(`${label} ${name}`) ??
    regionTypeSymbols.find(([prefix]) => type?.startsWith(prefix))?.[1] ??
    null
  );
}

/** For a place of somebody else, whose custom symbols this device doesn't know. */
export function placeSymbolEmoji(place: { symbol?: string | null; name?: string | null }): string {
  // An absent or blank symbol becomes "", which is no code, so the name decides further down.
  const symbol = place.symbol?.trim() ?? "";
  // A symbol can carry the emoji itself, as in "emoji:🍕", instead of a code.
  if (symbol.startsWith("emoji:")) {
    const emoji = symbol.slice("emoji:".length);
    // Passed on only if the built-in catalogue has it, so other text after the prefix is never
    // returned.
    return mapSymbolEmojis.includes(emoji) ? emoji : "📍";
  }
  // Checked first because mapSymbolEmoji answers an unknown code with 📍, and the name would not
  // get its turn: "s-custom" with the name "Pekárna" leads to "bakery" and 🥐.
  const isBuiltIn = builtInMapSymbols.some(({ code }) => code === symbol);
  // Only the name is passed, so neither category nor type can help. If it fits no rule, the null
  // leads to 📍.
  return mapSymbolEmoji(isBuiltIn ? symbol : resolvePlaceSymbol({ name: place.name?.trim() }));
}
