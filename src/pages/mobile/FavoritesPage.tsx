import { Page } from "framework7-react";
import { ProductIcon } from "../../catalogue/ProductIcon";
import { useCategoryMap } from "../../catalogue/useCategories";
import { listOperations } from "../../lists/listOperations";
import { EmptyState } from "../../shell/controls/EmptyState";
import { SettingsRow } from "../../shell/controls/SettingsRow";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { otherCategory } from "../../state/listModel/categoryLevels";
import { liveItems } from "../../state/listModel/itemTree";
import { showToast } from "../../state/toast";
import { useAppState } from "../../state/useAppState";
import "./FavoritesPage.css";

const recentSampleItems = [
  { name: "Mrkev", emoji: "🥕", category: "zelenina" },
  { name: "Citrón", emoji: "🍋", category: "ovoce" },
  { name: "Med", emoji: "🍯", category: "ostatni" },
];

export default function FavoritesPage() {
  const { up } = useNavigation();
  const categories = useCategoryMap();
  const lists = useAppState((state) => state.lists);
  const favorites = lists.flatMap((list) =>
    liveItems(list.items)
      .filter(({ fav }) => fav)
      .map((item) => ({ ...item, listId: list.id })),
  );
  const categoryNamed = (key: string | null | undefined) =>
    categories[key ?? otherCategory] ?? categories[otherCategory];

  return (
    <Page name="favorites">
      <SubHeader title="Oblíbené" subtitle="Často kupované" onBack={up} />
      <div className="section-title">
        <h2>Top položky</h2>
      </div>
      {favorites.length ? (
        <div className="favorite-grid">
          {favorites.map(({ id, listId, name, category }) => (
            <div key={`${listId}-${id}`} className="pane favorite-tile">
              <ProductIcon name={name} category={categoryNamed(category)} />
              {name}
            </div>
          ))}
        </div>
      ) : (
        <EmptyState
          emoji="❤️"
          title="Žádné oblíbené"
          hint="Označ položky srdíčkem v detailu seznamu"
        />
      )}
      <div className="section-title">
        <h2>Naposledy přidané</h2>
      </div>
      <div className="pane row-group">
        {recentSampleItems.map(({ name, emoji, category }) => (
          <SettingsRow
            key={name}
            icon={emoji}
            label={name}
            hint={categoryNamed(category)?.name}
            control={
              <button
                type="button"
                className="btn btn--text"
                data-once
                onClick={() => {
                  if (listOperations.addItemToActive({ name, category }).ok)
                    showToast(`„${name}" přidáno ✓`);
                }}
              >
                Přidat
              </button>
            }
          />
        ))}
      </div>
    </Page>
  );
}
