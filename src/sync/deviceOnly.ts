import type { StoredPrefs } from "../state/types";
import type { EntityName } from "./entityRegistry";

/** Parts of the data that a signed-in user can keep on the device alone. */
export const localModeGroups = [
  {
    domain: "lists",
    pref: "localListsOnly",
    entities: [
      "list",
      "item",
      "listShare",
      "listFolder",
      "listOrder",
      "listFavorite",
      "listRestore",
      "listTrash",
      "listTrashPurge",
      "folder",
      "activeShoppingList",
    ],
    label: "Košíky",
    hint: "Seznamy a hlavní seznam zůstanou jen tady",
  },
  {
    domain: "stores",
    pref: "localStoresOnly",
    entities: ["store"],
    label: "Obchody",
    hint: "Obchody se neposílají na server",
  },
  {
    domain: "mapPlaces",
    pref: "localMapPlacesOnly",
    entities: ["mapPlace", "mapPlaceRestore", "mapPlaceTrash", "mapPlaceTrashPurge"],
    label: "Mapová místa",
    hint: "Uložená místa jen v zařízení (mapa a hledání běží dál)",
  },
  {
    domain: "recipes",
    pref: "localRecipesOnly",
    entities: [
      "recipe",
      "recipeIngredient",
      "recipeStep",
      "recipeShare",
      "recipeFolder",
      "recipeReset",
      "recipeRestore",
      "recipeTrash",
      "recipeTrashPurge",
    ],
    label: "Recepty",
    hint: "Recepty zůstanou jen tady",
  },
  {
    domain: "voice",
    pref: "localVoiceOnly",
    entities: [],
    label: "Hlasový záznam",
    hint: "Přepis jen v telefonu — nahrávka na server neodejde",
  },
  {
    domain: "photos",
    pref: "localPhotosOnly",
    entities: [],
    label: "Fotky",
    hint: "Profil a obchody se neposílají na server",
  },
] as const satisfies readonly {
  domain: string;
  pref: keyof StoredPrefs;
  entities: readonly EntityName[];
  label: string;
  hint: string;
}[];

export type LocalModeDomain = (typeof localModeGroups)[number]["domain"];

export const localModeDomains: LocalModeDomain[] = localModeGroups.map(({ domain }) => domain);

const domainByEntity = new Map<string, LocalModeDomain>(
  localModeGroups.flatMap(({ domain, entities }) => entities.map((entity) => [entity, domain])),
);

export function domainOfEntity(entity: string): LocalModeDomain | null {
  return domainByEntity.get(entity) ?? null;
}

export function isDomainLocal(
  prefs: StoredPrefs | null | undefined,
  domain: string | null,
): boolean {
  const group = localModeGroups.find((known) => known.domain === domain);
  return Boolean(group && prefs?.[group.pref]);
}

export function isEntityLocal(prefs: StoredPrefs | null | undefined, entity: string): boolean {
  return isDomainLocal(prefs, domainOfEntity(entity));
}

export function allDomainsLocal(prefs: StoredPrefs | null | undefined): boolean {
  return localModeDomains.every((domain) => isDomainLocal(prefs, domain));
}

/**
 * Unused, kept as API: the preferences that keep everything on the device, or send everything again.
 * @public
 */
export function localModePrefs(on: boolean): StoredPrefs {
  return Object.fromEntries(localModeGroups.map(({ pref }) => [pref, on]));
}
