/* The sidebar entries of both desktop layouts. */

export const notificationsItem = {
  route: "notifications",
  label: "Notifikace",
  icon: "bell",
} as const;

export const sideNavPrimaryItems = [
  { route: "home", label: "Domů", icon: "home" },
  { route: "basket", label: "Seznam", icon: "list" },
  { route: "baskets", label: "Košíky", icon: "baskets" },
  { route: "mapPlaces", label: "Mapa", icon: "map" },
  { route: "calendar", label: "Kalendář", icon: "calendar" },
] as const;

export const sideNavMoreItems = [
  { route: "recipes", label: "Recepty", icon: "recipes" },
  { route: "stores", label: "Obchody", icon: "stores" },
  { route: "categories", label: "Kategorie", icon: "tags" },
  { route: "budget", label: "Rozpočet", icon: "budget" },
  { route: "stats", label: "Statistiky", icon: "stats" },
  { route: "family", label: "Rodina", icon: "family" },
  { route: "trash", label: "Koš", icon: "trash" },
] as const;

export const settingsItem = { route: "settings", label: "Nastavení", icon: "settings" } as const;

export type SideNavItem =
  | (typeof sideNavPrimaryItems | typeof sideNavMoreItems)[number]
  | typeof notificationsItem
  | typeof settingsItem;
