export const noStores = {
  title: "Zatím žádné obchody",
  hint: "Přidej ručně, nebo je vyber na mapě",
};

export const favoriteLabel = (fav: boolean | undefined) =>
  fav ? "Odebrat z oblíbených" : "Přidat k oblíbeným";

export const removalConfirmText = (name: string) => `Opravdu odstranit obchod „${name}"?`;

export const removedToast = (name: string) => `Obchod „${name}" odstraněn`;
