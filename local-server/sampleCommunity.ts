import type { Database } from "./database.ts";
import { addAccount } from "./records/accounts.ts";
import { publications, publicPhotos, publicPlaces, reactions } from "./records/publications.ts";
import { userNames } from "./records/userNames.ts";

// Invented places in real districts: every theme is published once for every district.

const authors =
  "kavarenska_lenka ondra.na.kole mama_tri_kluku vyletnik_vit bara.brno pejskar_kuba eliska.cte".split(
    " ",
  );

const districts: [where: string, city: string, lat: number, lng: number][] = [
  ["na Vinohradech", "Praha", 50.0762, 14.4468],
  ["v centru Brna", "Brno", 49.1948, 16.6086],
  ["na Letné", "Praha", 50.0998, 14.4238],
  ["v Králově Poli", "Brno", 49.2262, 16.5951],
  ["v Karlíně", "Praha", 50.0928, 14.4521],
];

const streets = "Lipová Krátká Zahradní Školní Nádražní Polní Mlýnská Sadová Říční".split(" ");

/** A line of emoji, symbol, title and description, then one line of name and note for each place. */
const themeTable = `
☕|cafe|Kavárny|Kam chodím pracovat i jen tak sedět. Všude mají **výběrovou kávu** a nikdo tě nevyhání.
Kavárna Pod Lampou|Nejlepší filtr široko daleko. Dopoledne je tu klid, po třetí bývá plno.
Pražírna Zrnko|Zrna si můžeš odnést domů, v pátek praží.
Café Dvorek|Zahrádka ve vnitrobloku, z ulice ji nenajdeš.
Espresso bar Mezipatro|
Kavárna U Kocoura|Domácí dorty a dva opravdoví kocouři.
Čítárna|Zásuvka u každého stolu.

🛝|playground|Hřiště se stínem|Vyzkoušeno se třemi dětmi od dvou do devíti let.
Hřiště U Draka|Oplocené, s pískovištěm a pítkem.
Lanový park Veverka|Spíš pro školáky.
Vodní hřiště Potůček|Vezmi náhradní oblečení.
Hřiště Pod Kaštany|
Dopravní hřiště|Odrážedla půjčují zdarma.

🍺|pub|Poctivé hospody|Čisté trubky, slušná obsluha a něco k zakousnutí.
Hospoda U Splavu|Tankové pivo a výborný guláš.
Pivnice Na Schůdkách|Berou jen hotovost.
Minipivovar Chmelík|Každý měsíc nový speciál.
Hostinec U Tří lip|
Výčep Na Růžku|Jen na stojáka.

🥐|bakery|Pekárny, pro které se vyplatí vstát|Kvásek, máslo a žádné rozpékané pečivo.
Pekárna Makovka|Koláče bývají v deset pryč.
Chleba a sůl|Žitný bochník vydrží týden.
Pekařství U Mostu|
Croissanterie Máslo|Otevřeno i v neděli.

🐕|nature|Kam se psem|Louky, kde může běhat na volno, a místa, kde dostane misku s vodou.
Psí louka Na Stráni|Oplocená, večer osvětlená.
Park U Vodárny|Sáčky jsou u obou vchodů.
Stezka podél potoka|Po dešti samé bláto.
Lesopark Doubrava|

🍦|cafe|Zmrzlina|
Zmrzlinárna Kopeček|Pistáciová je z opravdových pistácií.
Cukrárna Sněhulák|Točená jako za starých časů.
Gelaterie Citron|Polovina příchutí je bez mléka.

🌇|viewpoint|Vyhlídky na západ slunce|Všechny jsou zdarma a dojdeš k nim pěšky od tramvaje.
Vyhlídka Na Skalce|Přijď o půl hodiny dřív, lavičky jsou jen dvě.
Terasa nad sadem|
Rozhledna Komín|Sto dvacet schodů, ale stojí to za to.
Altán U Hvězdárny|Funguje i za deště.

📚|stationery|Knihkupectví a antikvariáty|Malé obchody, kde ti poradí.
Antikvariát Záložka|Detektivky za dvacku.
Knihkupectví Pod Čarou|Ve čtvrtek autorská čtení.
Dětské knihy Sovička|
Knihobudka U Pošty|Přines jednu, odnes jednu.

🥗|restaurant|Obědy bez masa|Polední menu, ze kterého se nají i masožravec.
Bistro Lžička|Polévka je v ceně.
Jídelna Cizrna|Platí se podle váhy.
Restaurace Zelený dvůr|V poledne raději s rezervací.
Falafel Na Rohu|`;

const themes = themeTable
  .trim()
  .split("\n\n")
  .map((block) => {
    const [head = [], ...places] = block.split("\n").map((line) => line.split("|"));
    const [emoji = "", symbol = "", title = "", description = ""] = head;
    return { emoji, symbol, title, description, places };
  });

/** Long enough for the map to paint its pins on a canvas. */
const fountains = {
  emoji: "⛲",
  symbol: "nature",
  title: "Pítka a kašny pro horké dny",
  description: "Kde si v létě doplníš lahev. Od listopadu do března bývají vypnutá.",
  places: ["Pítko", "Kašna", "Pumpa", "Mlžítko", "Studánka"].flatMap((kind) =>
    streets.map((street) => [`${kind} ${street}`]),
  ),
};

const skies = ["#f6c177", "#9ccfd8", "#ebbcba"];

function landscape(sky: string): string {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="400" height="300"><path fill="${sky}" d="M0 0h400v300H0z"/><circle cx="290" cy="105" r="42" fill="#fff8e7"/><path fill="#6f9e80" d="M0 215q110-105 235-10t165-25v120H0z"/><path fill="#3f6f5c" d="M0 250q150-50 400 15v35H0z"/></svg>`;
  return `data:image/svg+xml,${encodeURIComponent(svg)}`;
}

/** Publication 1 is the newest and has photos, 2 has 45 places, and 5 is withdrawn. */
export function addSamplePublications(db: Database): void {
  const userIds = authors.map((userName) => {
    const { userId } = addAccount(db, { name: userName, email: `${userName}@example.cz` });
    userNames(db).add({ userId, userName, lowerCased: userName, isLocked: true });
    return userId;
  });
  const hoursAgo = (hours: number) => new Date(Date.now() - hours * 3_600_000).toISOString();

  for (let index = 0; index < themes.length * districts.length; index++) {
    const theme = index === 1 ? fountains : themes[index % themes.length];
    const district = districts[index % districts.length];
    const [authorUserId, ...readers] = userIds.map((_, n) => userIds[(index + n) % userIds.length]);
    if (!theme || !district || !authorUserId) continue;
    const [where, city, lat, lng] = district;

    const { id: publicationId } = publications(db).add({
      authorUserId,
      shoppingListId: null,
      title: theme.title.replace(/,|$/, (comma) => ` ${where}${comma}`),
      emoji: theme.emoji,
      description: theme.description,
      publishedDate: hoursAgo(2 + 3 * index ** 2),
      withdrawnDate: index === 4 ? hoursAgo(20) : null,
      fingerprint: "",
    });

    const placeIds = theme.places.map(([name = "", note = ""], sortOrder) => {
      // A sunflower spiral around the district's centre.
      const angle = 2.4 * sortOrder + 0.7 * index;
      const radius = 0.0022 * Math.sqrt(sortOrder + 1 + 2 * (index % themes.length));
      const street = streets[(index + sortOrder) % streets.length];
      return publicPlaces(db).add({
        publicationId,
        itemId: null,
        name,
        note,
        address: `${street} ${((index + 7 * sortOrder) % 40) + 1}, ${city}`,
        lat: Number((lat + radius * Math.sin(angle)).toFixed(5)),
        lng: Number((lng + 1.5 * radius * Math.cos(angle)).toFixed(5)),
        sortOrder,
        symbol: theme.symbol,
      }).id;
    });
    const [placeId = 0] = placeIds;
    for (const sky of index % 6 === 0 ? skies.slice(index % 4) : []) {
      publicPhotos(db).add({ placeId, name: "", desc: "", dataUrl: landscape(sky) });
    }

    for (const [n, userId = ""] of readers.slice(0, (5 + 3 * index) % 7).entries()) {
      const liked = placeIds.slice(0, (index + n) % 4).map((id) => [id, 1]);
      const vote = (index + n) % 5 === 4 ? -1 : 1;
      const placeVotes = Object.fromEntries(liked);
      reactions(db).add({ publicationId, userId, vote, placeVotes, isFavorite: false });
    }
  }
}
