import type { Router } from "framework7/types";
import { useRef, useState } from "react";
import { CategoryIcon } from "../../catalogue/CategoryIcon";
import { isSameName } from "../../catalogue/categories";
import { useCategories } from "../../catalogue/useCategories";
import { sectionsOfLevel } from "../../state/listModel/categoryLevels";
import "../../lists/pickers/ItemCategoryPicker.css";
import { listOperations } from "../../lists/listOperations";
import { NewCategoryForm } from "../../lists/pickers/NewCategoryForm";
import { useList } from "../../lists/useLists";
import { RoutedSheet } from "../../shell/sheets/RoutedSheet";
import { newClientId } from "../../state/ids";
import { showToast } from "../../state/toast";
import { useSettings } from "../../state/useSettings";

/** Adds an empty category section to a list or to an item's sub-items. */
export default function CartCategoryPickPage({ f7route }: { f7route: Router.Route }) {
  const { listId = "" } = f7route.query;
  const parentId = f7route.query.parentId || null;
  const list = useList(listId);
  const { categories, add } = useCategories();
  const { prefs } = useSettings();
  const [emoji, setEmoji] = useState("📦");
  const saved = useRef(false);

  const present = list ? sectionsOfLevel(list, parentId, prefs) : [];
  const offered = categories.filter(({ key }) => !present.includes(key));

  /** False when refused; the guard has already shown its toast. */
  const show = (key: string, name: string) => {
    if (!listOperations.addEmptyCategory(listId, key, parentId).ok) return false;
    showToast(`Kategorie „${name}“ přidána`);
    return true;
  };
  const create = (name: string) => {
    const known = categories.find((category) => isSameName(category.name, name));
    if (known && present.includes(known.key)) {
      showToast(`Kategorie „${name}“ už v košíku je`);
      return false;
    }
    if (known) return show(known.key, known.name);
    const key = newClientId("c");
    if (!show(key, name)) return false;
    add({ key, name, emoji });
    return true;
  };

  return (
    <RoutedSheet pinKey={`category-pick-${listId}`}>
      {({ close, closeRoute }) => {
        const closeAfter = (save: () => boolean) => {
          if (saved.current || !save()) return;
          saved.current = true;
          closeRoute();
        };
        return (
          <>
            <h2 className="sheet-title">Přidat kategorii</h2>
            <p className="sheet-sub">Vyber z číselníku, nebo zadej novou</p>
            <NewCategoryForm
              emoji={emoji}
              iconLabel="Vybrat ikonu kategorie"
              iconTitle="Vybrat ikonu"
              onPickEmoji={setEmoji}
              onCreate={(name) => closeAfter(() => create(name))}
            />
            {offered.length > 0 ? (
              <ul className="category-picker__list">
                {offered.map((category) => (
                  <li key={category.key}>
                    <button
                      type="button"
                      onClick={() => closeAfter(() => show(category.key, category.name))}
                    >
                      <CategoryIcon category={category} ignoreHidden />
                      <span>{category.name}</span>
                    </button>
                  </li>
                ))}
              </ul>
            ) : (
              <p className="sheet-sub">
                {categories.length > 0
                  ? "Všechny kategorie už v košíku jsou. Můžeš založit novou nahoře."
                  : "Zatím žádné kategorie — zadej název nahoře."}
              </p>
            )}
            <div className="sheet-foot">
              <button type="button" className="btn" onClick={close}>
                Zrušit
              </button>
            </div>
          </>
        );
      }}
    </RoutedSheet>
  );
}
