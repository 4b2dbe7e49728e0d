/*
 * Builds the sample shops by joining the seeded stores, where the one named "Albert" gains an
 * address and other details, with two local shops. The joined list is then numbered for the
 * server.
 */
import { seededStores } from "../src/state/seededStores";
import type { Store } from "../src/state/types";

/**
 * Spread over the seeded store, so these values win over its own, while fields not named here stay
 * as seeded.
 */
const albert: Partial<Store> = {
  addr: "Polská 1, Olomouc",
  lat: 49.5893,
  lng: 17.2767,
  hours: "Po-So 7:00–21:00, Ne 8:00–20:00",
  phone: "+420 000 585 100",
  web: "www.albert.example",
};

const localShops: Store[] = [
  {
    id: "s-reznictvi",
    name: "Řeznictví Vondra",
    short: "Ř",
    color: "#EF4C6B",
    addr: "Tržní 4, Olomouc",
    lat: 49.5919,
    lng: 17.2548,
    hours: "Po-Pá 7:30–12:00, 13:00–17:30, So 7:30–11:30, Ne zavřeno",
    phone: "+420 000 585 111",
    notes: "Ve čtvrtek mívají **čerstvé jitrnice**.",
    // The local server has the pictures.
    photos: [
      { id: "p-vchod", name: "Vchod", desc: "" },
      { id: "p-ulice", name: "Z ulice", desc: "" },
    ],
    fav: false,
  },
  {
    id: "s-statek",
    name: "Farmářský dvůr Pod Kopečkem",
    short: "F",
    color: "#F5A524",
    hours: "dle dohody",
    web: "https://www.pod-kopeckem.example/",
    photos: [],
    fav: false,
  },
];

/**
 * Numbering comes after the joining, so ids run from 1 without gaps. A shop inserted earlier
 * shifts the ids of those behind it.
 */
export const sampleStores = [
  ...seededStores().map((store) => (store.name === "Albert" ? { ...store, ...albert } : store)),
  ...localShops,
].map((store, position) => ({ ...store, serverId: position + 1 }));
