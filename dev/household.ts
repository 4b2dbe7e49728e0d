/*
 * Builds a complete sample app state from compact tables, with dates relative to a given day. Rows
 * of items pass through itemsOf, which derives ids from names and flattens nesting, and then
 * syncedList, which adds server numbers and sort order. Recipes and places have their own builders
 * with the same kind of ids. householdOn joins these with the defaults, and the exported household
 * is its result for the day on which the module loads. Since ids and numbers follow from names and
 * positions, renaming or reordering a record changes them.
 */
import { builtInCategories, defaultAppState, defaultBasket } from "../src/state/defaultAppState";
import type {
  AppState,
  AuthUser,
  ListItem,
  MapPlace,
  Recipe,
  ShoppingList,
} from "../src/state/types";
import { guideFlagsSetTo } from "../src/tour/guideFlags";
import { sampleStores } from "./sampleStores";

/** Name, amount, price, and what else is known of the item. */
type Row = [name: string, qty?: string, price?: number | null, more?: RowDetails];
/**
 * Any field of an item can be given here and wins over what itemsOf derives. The rows in "under"
 * become child items and may have children of their own.
 */
type RowDetails = Partial<ListItem> & { under?: Row[] };

/**
 * Shared by many rows. itemsOf copies its fields into each new item, so the object itself must
 * stay unchanged.
 */
const done: RowDetails = { checked: true };

/** The sample accounts. Jana and Tomáš are a family; Petr is a friend who shares a few things. */
export const people = {
  jana: {
    sub: "u1",
    name: "Jana Nováková",
    email: "jana@example.cz",
    initials: "JN",
    gender: "female",
  },
  tomas: {
    sub: "u2",
    name: "Tomáš Novák",
    email: "tomas@example.cz",
    initials: "TN",
    gender: "male",
  },
  petr: {
    sub: "u3",
    name: "Petr Dvořák",
    email: "petr@example.cz",
    initials: "PD",
    gender: "male",
  },
  operator: {
    sub: "u4",
    name: "Olga Správcová",
    email: "olga@example.cz",
    initials: "OS",
    gender: "female",
  },
} satisfies Record<string, AuthUser>;

/**
 * The Nováks, signed in as Jana: the fixture of development, tests and screenshots. The same day gives
 * the same records, and what is planned for today stays today.
 */
export function householdOn(day: Date): AppState {
  /** A local time, so many days from the given day. */
  const at = (days: number, time = "08:00"): string => {
    // The defaults fill in a missing part, so "17" means 17:00. Text that is no number would give
    // an invalid date, on which toISOString throws.
    const [hours = 0, minutes = 0] = time.split(":").map(Number);
    // Counting in calendar days keeps the wall-clock time across a change to or from summer time,
    // which adding 24-hour steps would not. Date carries days outside the month: for 1 March,
    // at(-2, "18:20") asks for day -1 of March and gives 27 February in a common year. The result
    // is written in UTC, so its hour, and near midnight its date, can differ from the local one.
    return new Date(
      day.getFullYear(),
      day.getMonth(),
      day.getDate() + days,
      hours,
      minutes,
    ).toISOString();
  };

  // The position here becomes the server number: "l-vikend" gets 1 and "l-gril" 2, so a list
  // inserted in the middle renumbers those after it. The id passed to itemsOf must repeat the id
  // of the list, as item ids start with it. Folder ids must match the folders in the returned
  // state. Removed items sit outside "items", so syncedList gives them no server number; the
  // rootId "l-vikend-smetana" has to equal the id derived from "Smetana".
  const lists: ShoppingList[] = [
    {
      id: "l-vikend",
      name: "Víkendový nákup",
      emoji: "🧺",
      color: "#8CBF6A",
      description: "Na celý týden, hlavně svačiny pro děti do školy",
      shop: "Albert",
      fav: true,
      styleByUser: true,
      isShared: true,
      familyIds: [1],
      sharedUserIds: ["u2"],
      createdAt: at(-2, "18:20"),
      categoryOrder: ["pecivo", "mlecne", "ovoce", "zelenina", "maso", "napoje", "ostatni"],
      items: itemsOf("l-vikend", {
        pecivo: [
          ["Kváskový chléb", "1 ks", 62, done],
          ["Rohlíky", "12 ks", 36],
        ],
        mlecne: [
          ["Polotučné mléko", "4 l", 92, { ...done, createdBy: "Tomáš Novák" }],
          ["Bílý jogurt", "6 ks", 84],
          ["Máslo", "2 ks", 98, { notes: "Stačí jedno, když nebude ve slevě" }],
          ["Vejce", "10 ks", 59, done],
        ],
        ovoce: [
          ["Jablka", "1,5 kg", 45, { color: "#E8C55C" }],
          ["Banány", "6 ks", 32, done],
        ],
        zelenina: [
          ["Rajčata", "500 g", 39],
          [
            "Zelenina do polévky",
            "",
            null,
            {
              under: [
                ["Mrkev", "4 ks", 18, done],
                ["Celer", "1 ks", 25],
                ["Petržel", "2 ks", 22],
              ],
            },
          ],
        ],
        maso: [["Kuřecí prsa", "600 g", 129, { fav: true, rating: 5 }]],
      }),
      removedItems: [
        {
          id: "rm-smetana",
          removedAt: Date.parse(at(-1, "19:05")),
          rootId: "l-vikend-smetana",
          items: itemsOf("l-vikend", { mlecne: [["Smetana", "250 ml", 28]] }),
        },
      ],
    },
    {
      id: "l-gril",
      name: "Grilovačka u Nováků",
      emoji: "🔥",
      color: "#E8853F",
      description: "Maso objednat do středy",
      shop: "Lidl",
      createdAt: at(-4, "20:10"),
      remindAt: at(3, "15:00"),
      remindEnabled: true,
      remindLeadMinutes: 120,
      items: itemsOf("l-gril", {
        maso: [
          ["Klobásy", "10 ks", 289],
          ["Krkovice", "2 kg", 338],
          ["Kuřecí křídla", "1,5 kg", 149],
        ],
        pecivo: [["Bagety", "4 ks", 76]],
        zelenina: [
          ["Paprika na gril", "6 ks", 89],
          ["Kukuřice", "4 ks", 68, done],
        ],
        napoje: [
          ["Pivo", "20 ks", 398],
          ["Domácí limonáda", "3 l", 96],
        ],
        ostatni: [
          ["Hořčice", "1 ks", 24, done],
          ["Dřevěné uhlí", "2 pytle", 198, done],
          ["Alobal"],
        ],
      }),
    },
    {
      id: "l-oslava",
      name: "Oslava Toníkových pátých narozenin s celou školkou a sousedy z Lipové ulice",
      emoji: "🎂",
      color: "#E87FA8",
      isShared: true,
      sharedBy: "Petr Dvořák",
      sharedUserIds: ["u3"],
      createdAt: at(-9, "09:30"),
      items: itemsOf("l-oslava", {
        pecivo: [
          [
            "Dort s bagrem",
            "1 ks",
            890,
            {
              occurAt: at(0, "17:00"),
              remindEnabled: true,
              remindLeadMinutes: 60,
              countdownEnabled: true,
              countdownEnabledAt: at(-9, "09:30"),
              countdownShowDays: true,
              countdownShowHours: true,
              countdownSize: "m",
              addr: "Cukrárna U Věže, Dolní náměstí 8, Olomouc",
              lat: 49.5925,
              lng: 17.2531,
            },
          ],
          ["Muffiny", "24 ks", 240, done],
        ],
        ovoce: [
          ["Jahody", "1 kg", 139],
          ["Meloun", "1 ks", 79, done],
        ],
        napoje: [
          ["Jablečný džus", "6 l", 174, done],
          ["Dětské šampaňské", "3 ks", 207],
        ],
        ostatni: [
          ["Balónky", "30 ks", 99, done],
          ["Svíčky", "5 ks", 35, done],
          ["Papírové talířky", "25 ks", 59, done],
          ["Bonbony", "2 balení", 118, done],
        ],
        ukoly: [
          [
            "Napsat rodičům, kdo má alergii na ořechy",
            "",
            null,
            { occurAt: at(1, "00:00"), allDay: true },
          ],
          ["Půjčit skákací hrad", "", null, done],
        ],
      }),
    },
    {
      id: "l-drogerie",
      name: "Drogerie",
      emoji: "🧴",
      color: "#5FBFE8",
      fav: true,
      createdAt: at(-6, "12:00"),
      items: itemsOf("l-drogerie", {
        drogerie: [
          ["Toaletní papír", "16 ks", 129],
          ["Prací gel", "2 l", 189],
          ["Zubní pasta", "2 ks", 98],
          ["Šampon", "1 ks", 79],
          ["Houbičky na nádobí", "5 ks", 29],
          ["Krém na ruce", "1 ks", 65],
        ],
      }),
    },
    {
      id: "l-sumava",
      name: "Týden na Šumavě",
      emoji: "🏕️",
      color: "#3F8C99",
      description: "Stan má Tomáš ve sklepě",
      folderId: "f-chalupa",
      createdAt: at(-12, "21:40"),
      items: itemsOf("l-sumava", {
        ostatni: [
          [
            "Do batohu",
            "",
            null,
            {
              under: [
                ["Spacáky", "4 ks", null, done],
                ["Čelovky", "", null, { under: [["Baterie AAA", "12 ks", 119]] }],
                ["Pláštěnky pro všechny"],
                ["Repelent", "1 ks", 149],
              ],
            },
          ],
          ["Plynová kartuše", "2 ks", 258],
          ["Konzervy", "8 ks", 312],
          ["Těstoviny", "2 kg", 78],
          ["Rýže", "1 kg", 49],
          ["Čokoláda na cestu", "5 ks", 175],
        ],
        drogerie: [
          ["Opalovací krém", "1 ks", 229, done],
          ["Náplasti", "1 ks", 45],
        ],
        pecivo: [["Trvanlivý chléb", "3 ks", 117]],
        napoje: [["Čaj", "2 ks", 84]],
        ukoly: [
          ["Zaplatit kemp", "", 3200, { ...done, color: "#D64545" }],
          ["Domluvit hlídání psa", "", null, { occurAt: at(9, "10:00"), color: "#D64545" }],
        ],
      }),
    },
    {
      id: "l-strecha",
      name: "Oprava střechy",
      emoji: "🔨",
      color: "#A8452E",
      folderId: "f-chalupa",
      locked: true,
      createdAt: at(-30, "16:00"),
      items: itemsOf("l-strecha", {
        ostatni: [
          ["Střešní latě", "24 m", 1680, done],
          ["Hřebíky", "2 kg", 238, done],
          ["Tašky", "60 ks", 2940, done],
          ["Těsnicí páska", "10 m", 320],
        ],
        ukoly: [
          ["Půjčit lešení", "", 1500, done],
          [
            "Zavolat pokrývači",
            "",
            null,
            { occurAt: at(14, "09:00"), occurUntil: at(14, "15:00") },
          ],
        ],
      }),
    },
    {
      id: "l-bertik",
      name: "Pro Bertíka",
      emoji: "🐶",
      color: "#B89070",
      createdAt: at(-8, "07:45"),
      items: itemsOf("l-bertik", {
        mazlicci: [
          ["Granule", "12 kg", 1190],
          ["Piškoty pro psy", "2 balení", 58, done],
          ["Nový obojek"],
          ["Sáčky na procházky", "4 ks", 76],
        ],
      }),
    },
    {
      id: "l-zahrada",
      name: "Zahrada",
      emoji: "🌱",
      color: "#89964A",
      showCategories: false,
      createdAt: at(-15, "10:15"),
      items: itemsOf("l-zahrada", {
        ostatni: [
          ["Sazenice rajčat", "8 ks", 240, done],
          ["Substrát", "50 l", 149, done],
          ["Bylinky na balkon", "4 ks", 156],
        ],
        ukoly: [["Zalít květiny"], ["Ostříhat živý plot"]],
      }),
    },
    {
      id: "l-darky",
      name: "Dárky",
      emoji: "🎁",
      color: "#8A5CC2",
      createdAt: at(-20, "22:05"),
      items: itemsOf("l-darky", {
        ostatni: [
          [
            "Kniha pro babičku Věru",
            "1 ks",
            349,
            { rating: 4, notes: "Detektivka, velká písmena" },
          ],
          ["Stavebnice pro Toníka", "1 ks", 899, { color: "#B06BD9" }],
          [
            "Vstupenky do divadla",
            "2 ks",
            780,
            { occurAt: at(21, "19:00"), occurUntil: at(21, "21:30") },
          ],
        ],
      }),
    },
    {
      id: "l-snidane",
      name: "Snídaně",
      emoji: "🥐",
      color: "#E8C55C",
      createdAt: at(-3, "06:50"),
      items: itemsOf("l-snidane", {
        pecivo: [["Croissanty", "4 ks", 76, done]],
        mlecne: [["Tvaroh", "2 ks", 58, done]],
        ovoce: [["Borůvky", "250 g", 69, done]],
        napoje: [
          ["Káva", "500 g", 189, done],
          ["Pomerančový džus", "1 l", 45, done],
        ],
      }),
    },
    {
      id: "l-ukoly",
      name: "Domácnost",
      emoji: "🏠",
      color: "#5B8DD9",
      source: "calendar",
      createdAt: at(-1, "07:00"),
      items: itemsOf("l-ukoly", {
        ukoly: [
          ["Vynést odpadky", "", null, { occurAt: at(0, "19:00") }],
          ["Zubař", "", null, { occurAt: at(2, "14:30"), occurUntil: at(2, "15:00") }],
          [
            "Vyprat ložní prádlo",
            "",
            null,
            { occurAt: at(-1, "00:00"), allDay: true, checked: true },
          ],
          [
            "Prázdniny u babičky",
            "",
            null,
            { occurAt: at(5, "00:00"), occurUntil: at(8, "00:00"), allDay: true },
          ],
        ],
      }),
    },
    { id: "l-lekarna", name: "Lékárna", emoji: "💊", createdAt: at(0, "06:30"), items: [] },
  ];

  // The default basket supplies everything but the items. Their ids start with "basket", as in
  // "basket-mleko", and under server number 90 they are numbered from 9000 to 9006.
  const basket: ShoppingList = {
    ...defaultBasket,
    items: itemsOf("basket", {
      mlecne: [
        ["Mléko", "2 l", 46],
        ["Eidam", "300 g", 65, done],
      ],
      pecivo: [["Chléb", "1 ks", 42]],
      ovoce: [["Citrony", "3 ks", 24]],
      drogerie: [["Kapesníky", "1 balení", 39]],
      ostatni: [
        ["Mouka", "1 kg", 22],
        ["Cukr", "1 kg", 27, { fav: true }],
      ],
    }),
  };

  // These lists get server numbers from 91 up, next to the basket's 90. Live lists count up from
  // 1, so the ranges stay apart while there are fewer than 90 of them. Without a time, at() means
  // 08:00.
  const trash: ShoppingList[] = [
    {
      id: "l-lyze",
      name: "Lyže v Jeseníkách",
      emoji: "⛷️",
      color: "#42618F",
      createdAt: at(-60),
      deletedAt: at(-3, "20:00"),
      items: itemsOf("l-lyze", { ostatni: [["Vosk", "1 ks", 159, done], ["Rukavice"]] }),
    },
    {
      id: "l-skolka",
      name: "Besídka ve školce",
      emoji: "🎒",
      createdAt: at(-40),
      deletedAt: at(-26, "08:00"),
      items: itemsOf("l-skolka", { ostatni: [["Krepový papír", "6 ks", 90, done]] }),
    },
  ];

  // The defaults come first, so the keys after them win. Some values must agree: the category
  // amounts add up to the 7815 spent, and the remindNotified entry needs both the id and the 19:00
  // due time of "Vynést odpadky" on "l-ukoly". History ids come from the days alone, so no two
  // purchases may share a day. The first two feed entries are unread. Places and stores are passed
  // on as the same arrays each time, so changing them in one state would change them in another.
  return {
    ...defaultAppState,
    auth: { mode: "logged", user: people.jana },
    migrationDone: true,
    ...guideFlagsSetTo(true),
    activeListId: "l-vikend",
    categories: [
      ...builtInCategories,
      { key: "ukoly", name: "Úkoly", iconName: "memo" },
      { key: "mazlicci", name: "Pro mazlíčky", iconName: "paw-prints" },
    ],
    folders: [
      { id: "f-chalupa", serverId: 1, name: "Chalupa", emoji: "🏡" },
      { id: "f-babicka", serverId: 2, name: "Od babičky", emoji: "👵" },
    ],
    sharedUsers: [
      { userId: "u2", name: "Tomáš Novák", avatar: { kind: "emoji", emoji: "🧔" } },
      { userId: "u3", name: "Petr Dvořák" },
    ],
    lists: lists.map((list, position) => syncedList(list, position + 1)),
    basket: syncedList(basket, 90),
    trash: trash.map((list, position) => syncedList(list, position + 91)),
    recipes: cookbook.map((recipe) => ({ ...recipe, createdAt: at(-45, "17:00") })),
    recipeTrash: [
      {
        id: "rc-babovka",
        serverId: 90,
        name: "Bábovka",
        emoji: "🍰",
        createdAt: at(-80),
        deletedAt: at(-10),
        ingredients: [],
        steps: [],
      },
    ],
    stores: sampleStores,
    mapPlaces: places,
    mapPlaceTrash: [
      { ...place(90, "Půjčovna kol", "bike", 49.5961, 17.2467), deletedAt: at(-5, "18:30") },
    ],
    history: purchases.map(([daysAgo, name, emoji, items, price, shop]) => ({
      id: `h-${daysAgo}`,
      name,
      emoji,
      source: null,
      date: new Date(at(-daysAgo)).toLocaleDateString("cs-CZ", {
        day: "numeric",
        month: "numeric",
      }),
      dateAt: at(-daysAgo, "17:30"),
      items,
      price,
      shop,
      createdAt: at(-daysAgo - 2, "19:00"),
      categoryBreakdown: { ostatni: items },
    })),
    notifications: feedEntries.map(([days, time, type, emoji, title, body], position) => ({
      id: `n${Date.parse(at(days, time)).toString(36)}000${position}`,
      type,
      emoji,
      title,
      body,
      when: `Dnes ${time}`,
      group: "today",
      read: position > 1,
    })),
    // Otherwise every test and screenshot in the evening would start with its toast.
    remindNotified: { "l-ukoly-vynest-odpadky": Date.parse(at(0, "19:00")) },
    budget: {
      limit: 12000,
      spent: 7815,
      month: monthName(day),
    },
    budgetCategories: [
      { key: "maso", name: "Maso & ryby", spent: 2640, color: "var(--peach)" },
      { key: "mlecne", name: "Mléčné výrobky", spent: 1485, color: "var(--mint)" },
      { key: "zelenina", name: "Zelenina", spent: 1120, color: "var(--mint-deep)" },
      { key: "drogerie", name: "Drogerie", spent: 1560, color: "var(--lavender)" },
      { key: "pecivo", name: "Pečivo", spent: 690, color: "var(--butter)" },
      { key: "ostatni", name: "Ostatní", spent: 320, color: "var(--text-soft)" },
    ],
    budgetHistory: [
      { limit: 12000, spent: 10940 },
      { limit: 10000, spent: 11260 },
      { limit: 10000, spent: 9475 },
    ].map((record, position) => ({
      ...record,
      month: monthName(new Date(day.getFullYear(), day.getMonth() - position - 1)),
    })),
    // The local server can't transcribe audio.
    voice: { transcription: "device" },
    level: {
      ...defaultAppState.level,
      current: 2,
      xp: 400,
      xpTarget: 1500,
      title: "Kupec",
      voiceCommands: 12,
      recipeUses: 4,
    },
    badges: defaultAppState.badges.map((badge) => ({
      ...badge,
      unlocked: ["b1", "b2", "b3"].includes(badge.id),
    })),
  };
}

/** Ids come from the names, so that a test can tell which item it means: "l-vikend-maslo". */
function idFrom(name: string): string {
  // NFD splits an accented letter into its base and a combining mark, and dropping the marks turns
  // "Máslo" into "maslo". A letter that does not decompose, such as "ł", is left for the next step
  // to replace.
  const plain = name.normalize("NFD").replace(/\p{M}/gu, "").toLowerCase();
  // Each run of other characters becomes one hyphen, so at most one can remain at either end to
  // trim: "Koláč, který teprve vymyslím" gives "kolac-ktery-teprve-vymyslim". A name without
  // letters or digits would give an empty string.
  return plain.replace(/[^a-z0-9]+/g, "-").replace(/^-|-$/g, "");
}

/**
 * Turns rows grouped by category into one flat array, where children point to their parent through
 * parentId. An id holds only the list and the name, not the category or parent, so a name may
 * occur only once in a list, at any depth.
 */
function itemsOf(listId: string, categories: Record<string, Row[]>): ListItem[] {
  // Calls itself for the children, which take their parent's category. A row of just a name, like
  // "Alobal", gets an empty amount, a null price and no check mark. "under" is taken out here so
  // that it doesn't end up as a field of the item.
  const itemsUnder = (parentId: string | null, category: string, rows: Row[]): ListItem[] =>
    rows.flatMap(([name, qty = "", price = null, { under = [], ...more } = {}]) => {
      const id = `${listId}-${idFrom(name)}`;
      // The extra details come last, so "done" can replace the unchecked default.
      const item = { id, name, qty, price, category, parentId, checked: false, ...more };
      // A parent comes right before its descendants. On "l-sumava" that gives "Do batohu",
      // "Spacáky", "Čelovky", "Baterie AAA", then "Pláštěnky pro všechny", and syncedList later
      // numbers them 500 to 504.
      return [item, ...itemsUnder(id, category, under)];
    });
  // Categories keep the order in which they are written, as long as no key looks like a whole
  // number; JavaScript would move such keys to the front.
  return Object.entries(categories).flatMap(([category, rows]) => itemsUnder(null, category, rows));
}

/**
 * Gives a capitalized Czech month with its year, such as "Březen 2025". The budget history passes
 * dates without a day, meaning the first of the month, so going back from the 31st can't skip a
 * short month, and going back from January reaches December of the previous year.
 */
function monthName(day: Date): string {
  const name = day.toLocaleDateString("cs-CZ", { month: "long", year: "numeric" });
  // Czech month names are lowercase, so the first letter is raised by hand.
  return name.charAt(0).toUpperCase() + name.slice(1);
}

/** The list as the server knows it. */
function syncedList(list: ShoppingList, serverId: number): ShoppingList {
  // Items of list 5 are numbered from 500, which keeps numbers distinct between lists only up to
  // 100 items each. sortOrder runs through the whole flat array, children included, and doesn't
  // restart for a category or parent.
  const items = list.items.map((item, position) => ({
    ...item,
    serverId: serverId * 100 + position,
    sortOrder: position,
  }));
  // Returns a copy and leaves the given list as it was. Any server number already on the list is
  // replaced.
  return { ...list, serverId, items };
}

/**
 * Expands a short description into a full recipe. The creation time is not set here, because it
 * depends on the day; householdOn adds it.
 */
function recipe(
  serverId: number,
  name: string,
  more: Partial<Recipe>,
  ingredients: [name: string, qty: string, category: string][],
  steps: string[],
): Recipe {
  // Ingredient and step ids build on this one, so recipes need different names, and an ingredient
  // may appear only once in a recipe.
  const id = `rc-${idFrom(name)}`;
  // "more" can replace the id and name above it, but not the time, ingredients or steps below it.
  // 150 minutes become "150 min", and no minutes an empty text. Ingredients and steps are numbered
  // separately, both from 200 for recipe 2. Step ids count from 1, while sortOrder counts from 0.
  return {
    id,
    serverId,
    name,
    ...more,
    time: more.timeMinutes ? `${more.timeMinutes} min` : "",
    ingredients: ingredients.map(([ingredient, qty, category], position) => ({
      id: `${id}-${idFrom(ingredient)}`,
      serverId: serverId * 100 + position,
      name: ingredient,
      qty,
      category,
      checked: false,
      sortOrder: position,
      parentId: null,
    })),
    steps: steps.map((text, position) => ({
      id: `${id}-krok-${position + 1}`,
      serverId: serverId * 100 + position,
      text,
      checked: false,
      sortOrder: position,
      parentId: null,
    })),
  };
}

/**
 * Built once when the module loads. householdOn copies only the top level of each recipe, so the
 * ingredient and step arrays are shared between the states it makes. Server numbers are written by
 * hand and must differ, also from the 90 of the recipe in the trash.
 */
const cookbook: Recipe[] = [
  recipe(
    1,
    "Palačinky",
    {
      emoji: "🥞",
      color: "#E8C55C",
      meal: "snidane",
      timeMinutes: 30,
      servings: 4,
      folderId: "f-babicka",
      fav: true,
      description: "Těsto nechat půl hodiny odpočinout",
    },
    [
      ["Mléko", "0,5 l", "mlecne"],
      ["Vejce", "2 ks", "mlecne"],
      ["Hladká mouka", "250 g", "ostatni"],
      ["Sůl", "1 špetka", "ostatni"],
      ["Jahodová marmeláda", "1 ks", "ostatni"],
    ],
    [
      "Mléko, vejce, mouku a sůl vyšlehat dohladka.",
      "Na rozpálené pánvi péct z obou stran dozlatova.",
      "Potřít marmeládou a srolovat.",
    ],
  ),
  recipe(
    2,
    "Svíčková na smetaně s houskovým knedlíkem",
    {
      emoji: "🍲",
      color: "#E8853F",
      meal: "obed",
      timeMinutes: 150,
      servings: 6,
      folderId: "f-babicka",
      locked: true,
    },
    [
      ["Hovězí zadní", "1 kg", "maso"],
      ["Slanina", "100 g", "maso"],
      ["Mrkev", "3 ks", "zelenina"],
      ["Celer", "0,5 ks", "zelenina"],
      ["Petržel", "2 ks", "zelenina"],
      ["Cibule", "2 ks", "zelenina"],
      ["Smetana ke šlehání", "250 ml", "mlecne"],
      ["Houskový knedlík", "2 ks", "pecivo"],
      ["Brusinky", "1 ks", "ostatni"],
    ],
    [
      "Maso prošpikovat slaninou, osolit a opepřit.",
      "Zeleninu orestovat, přidat maso a zakrýt vodou.",
      "Dusit v troubě při 160 °C asi dvě hodiny, až je maso měkké.",
      "Omáčku rozmixovat, zjemnit smetanou a dochutit.",
      "Podávat s knedlíkem, brusinkami a plátkem citronu.",
    ],
  ),
  recipe(
    3,
    "Boloňské špagety",
    { emoji: "🍝", color: "#D64545", meal: "obed", timeMinutes: 45, servings: 4 },
    [
      ["Špagety", "500 g", "ostatni"],
      ["Mleté hovězí maso", "400 g", "maso"],
      ["Loupaná rajčata", "2 ks", "zelenina"],
      ["Cibule", "1 ks", "zelenina"],
      ["Parmazán", "80 g", "mlecne"],
    ],
    [
      "Cibuli zesklovatět a přidat maso.",
      "Zalít rajčaty a půl hodiny pomalu vařit.",
      "Špagety uvařit na skus a zasypat parmazánem.",
    ],
  ),
  recipe(
    4,
    "Řecký salát",
    { emoji: "🥗", color: "#4FB07A", meal: "vecere", timeMinutes: 15, servings: 2 },
    [
      ["Rajčata", "4 ks", "zelenina"],
      ["Okurka", "1 ks", "zelenina"],
      ["Paprika", "1 ks", "zelenina"],
      ["Olivy", "100 g", "ostatni"],
      ["Sýr feta", "200 g", "mlecne"],
    ],
    ["Zeleninu nakrájet na větší kusy.", "Přidat olivy a sýr, zakápnout olejem."],
  ),
  recipe(
    5,
    "Kuřecí vývar",
    { emoji: "🍜", color: "#D9B82E", meal: "obed", timeMinutes: 120, sharedBy: "Petr Dvořák" },
    [
      ["Kuře", "1 ks", "maso"],
      ["Kořenová zelenina", "500 g", "zelenina"],
      ["Nudle", "200 g", "ostatni"],
    ],
    ["Kuře se zeleninou táhnout dvě hodiny na mírném ohni.", "Scedit a zavařit nudle."],
  ),
  recipe(6, "Koláč, který teprve vymyslím", { emoji: "🍰", color: "#93A0B5" }, [], []),
];

/**
 * Server numbers are given by hand and also decide the order. The place in the trash, made in
 * householdOn, uses 90 to stay clear of these.
 */
const places: MapPlace[] = [
  place(1, "Doma", "home", 49.5869, 17.2657, { addr: "Lipová 12, Olomouc" }),
  place(2, "Albert", "cart", 49.5893, 17.2767, { addr: "Polská 1, Olomouc", rating: 4 }),
  place(3, "Cukrárna U Věže", "sweets", 49.5925, 17.2531, {
    addr: "Dolní náměstí 8, Olomouc",
    rating: 5,
  }),
  place(4, "Školka Sluníčko", "kindergarten", 49.5841, 17.2602),
  place(5, "Farmářský trh", "farmmarket", 49.5938, 17.2513, { checked: true }),
  place(6, "Chalupa", "cottage", 50.0836, 17.2311, { addr: "Karlova Studánka" }),
  place(7, "Koupaliště, kam jezdíme s dětmi z celé ulice", "swim", 49.6012, 17.2388, {
    sharedBy: "Petr Dvořák",
  }),
];

function place(
  serverId: number,
  name: string,
  symbol: string,
  lat: number,
  lng: number,
  more: Partial<MapPlace> = {},
): MapPlace {
  // "Cukrárna U Věže" becomes "m-cukrarna-u-veze", so two places can't share a name.
  const id = `m-${idFrom(name)}`;
  // Place 1 gets sortOrder 0. The details come last, so an address given there replaces the empty
  // one.
  return { id, serverId, name, symbol, lat, lng, addr: "", sortOrder: serverId - 1, ...more };
}

/**
 * Days are signed offsets that go straight to at(), so -1 is yesterday, whereas purchases hold
 * positive numbers that householdOn negates. The position in this table ends the notification id,
 * which keeps two entries of the same minute apart.
 */
const feedEntries: [
  days: number,
  time: string,
  type: string,
  emoji: string,
  title: string,
  body: string,
][] = [
  [0, "07:42", "itemCreated", "➕", "Přidaná položka", "Tomáš Novák: Polotučné mléko"],
  [0, "07:00", "reminder", "⏰", "Blíží se termín", "Grilovačka u Nováků"],
  [-1, "18:12", "badge", "🏆", "Nový odznak", "Sběratel"],
  [-9, "16:30", "itemChecked", "✅", "Odškrtnutá položka", "Petr Dvořák: Balónky"],
];

/** Days ago, what was bought, how many things, for how much, and where. */
const purchases: [
  daysAgo: number,
  name: string,
  emoji: string,
  items: number,
  price: number,
  shop: string,
][] = [
  [2, "Týdenní nákup", "🧺", 18, 1462, "Albert"],
  [5, "Na víkend", "🥖", 9, 618, "Lidl"],
  [9, "Týdenní nákup", "🧺", 22, 1891, "Kaufland"],
  [12, "Drogerie", "🧴", 7, 742, ""],
  [16, "Týdenní nákup", "🧺", 16, 1275, "Albert"],
  [23, "Narozeniny Věry", "🎂", 14, 2310, "Lidl"],
  [31, "Týdenní nákup", "🧺", 20, 1548, "Albert"],
  [38, "Velký úklid", "🧽", 8, 655, "Kaufland"],
  [52, "Na chalupu", "🏡", 25, 2794, "Kaufland"],
  [75, "Týdenní nákup", "🧺", 19, 1366, "Albert"],
];

/**
 * Must stay below cookbook, places, feedEntries and purchases: householdOn reads them during this
 * call, and a const read before its declaration has run throws. The helper functions are hoisted,
 * so their place doesn't matter. The day is fixed when the module loads, so a process running past
 * midnight keeps the old "today".
 */
export const household = householdOn(new Date());

/** A list of places, ready for the community. It isn't part of the household that tests count on. */
export const tripList = syncedList(
  {
    id: "l-vylet",
    name: "Olomouc s dětmi",
    emoji: "🎠",
    description: "Kam chodíme, když nechceme sedět doma",
    items: itemsOf("l-vylet", {
      playground: [
        ["Hřiště U Draka", "", null, { lat: 49.5846, lng: 17.2631, addr: "Zahradní 5, Olomouc" }],
      ],
      swim: [
        ["Koupaliště Vlnka", "", null, { lat: 49.6012, lng: 17.2388, notes: "Má brouzdaliště" }],
      ],
      cinema: [["Kino Oko", "", null, { lat: 49.5972, lng: 17.2571, notes: "V neděli pohádky" }]],
    }),
  },
  80,
);

/** Signed in, without any records. */
export const emptyHousehold: AppState = {
  ...defaultAppState,
  auth: household.auth,
  migrationDone: true,
  ...guideFlagsSetTo(true),
};

/** Opens Petr's sample list on the local server, at "/s/" and this token. */
export const sampleShareToken = "UkazkovySeznamOdPetra00000000000";
