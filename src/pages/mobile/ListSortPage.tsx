import { categorySortOptions, itemSortOptions, type SortOption } from "../../lists/rules/cartSort";
import { useList } from "../../lists/useLists";
import { CheckList } from "../../shell/controls/CheckList";
import { RoutedSheet } from "../../shell/sheets/RoutedSheet";
import { useIsDesktopV2 } from "../../shell/useIsDesktop";
import { showCategoriesFor } from "../../state/prefs";
import { useSettings } from "../../state/useSettings";

/** The sort order is global; the list only decides a hint. */
export default function ListSortPage({ id }: { id: string }) {
  const list = useList(id);
  const { prefs, setPrefs } = useSettings();
  const canDrag = !useIsDesktopV2() && prefs.dragReorder;
  return (
    <RoutedSheet pinKey={`list-sort-${id}`}>
      <h2 className="sheet-title">Seřadit</h2>
      <p className="sheet-sub">
        Platí pro všechny košíky. Přerovná se jen zobrazení — „Vlastní pořadí" vrátí košík tak, jak
        sis ho natahal.
      </p>
      <SortChoices
        title="Položky"
        label="Řazení položek"
        options={itemSortOptions}
        value={prefs.itemSort}
        onChoose={(itemSort) => setPrefs({ itemSort })}
      />
      {prefs.itemSort !== "manual" && canDrag && (
        <p className="sheet-sub">
          Přetáhnout položku jde i s tímhle řazením — po puštění se samo vrátí na „Vlastní pořadí" a
          uloží se pořadí z obrazovky.
        </p>
      )}
      <SortChoices
        title="Kategorie"
        label="Řazení kategorií"
        options={categorySortOptions}
        value={prefs.categorySort}
        onChoose={(categorySort) => setPrefs({ categorySort })}
      />
      {!showCategoriesFor(list, prefs) && (
        <p className="sheet-sub">Projeví se, až tady zapneš „Seskupit podle kategorií".</p>
      )}
    </RoutedSheet>
  );
}

interface SortChoicesProps<Value> {
  title: string;
  label: string;
  options: readonly SortOption<Value>[];
  value: Value;
  onChoose: (value: Value) => void;
}

function SortChoices<Value extends string>({
  title,
  label,
  options,
  value: chosen,
  onChoose,
}: SortChoicesProps<Value>) {
  return (
    <>
      <span className="field-label">{title}</span>
      <CheckList
        label={label}
        options={options}
        isChosen={(value) => value === chosen}
        onChoose={onChoose}
      />
    </>
  );
}
