import { SlidersHorizontal } from "lucide-react";
import "../../shell/ds/buttons.css";
import { openPath } from "../../shell/navigation/openPath";
import { itemEditPath } from "../../shell/routes/routePaths";
import { listOperations } from "../listOperations";
import { ListIcon } from "../parts/ListIcon";
import { CategoryProp } from "./CategoryProp";
import { ColorProp } from "./ColorProp";
import { ItemPhotoGrid } from "./ItemPhotoGrid";
import "./ItemProperties.css";
import { type ItemFact, itemFacts } from "./itemFacts";
import { PropRow, PropValue } from "./PropRow";
import type { FoundItem } from "./useItemDetail";

interface ItemPropertiesProps {
  detail: FoundItem;
  onOpenList: () => void;
}

/** The properties panel of the item page. */
export function ItemProperties({ detail, onOpenList }: ItemPropertiesProps) {
  const { list, item, locked } = detail;
  const { qty, price, date, countdown, place } = itemFacts(item);
  const editAll = locked
    ? undefined
    : () => openPath(itemEditPath({ listId: list.id, itemId: item.id }));

  const row = ({ label, text, isMissing }: ItemFact, onClick?: () => void) => (
    <PropRow key={label} label={label}>
      <PropValue isMissing={isMissing} onClick={onClick}>
        {text}
      </PropValue>
    </PropRow>
  );
  return (
    <aside className="item-properties" aria-label="Vlastnosti položky">
      {editAll && (
        <button type="button" className="ds-button" onClick={editAll}>
          <SlidersHorizontal />
          Upravit vše
        </button>
      )}
      <h2>Vlastnosti</h2>
      <dl>
        <PropRow label="Stav">
          <PropValue onClick={() => listOperations.toggleItem(list.id, item.id, { direct: true })}>
            <span className={item.checked ? "item-mark is-done" : "item-mark"} />
            {item.checked ? "Koupeno" : "K nákupu"}
          </PropValue>
        </PropRow>
        {row(qty, editAll)}
        {row(price)}
        <CategoryProp {...detail} onEditAll={editAll} />
      </dl>
      <h2>Termín a místo</h2>
      <dl>{[date, countdown, place].map((fact) => row(fact, editAll))}</dl>
      <h2>Zařazení</h2>
      <dl>
        <PropRow label="Košík">
          <PropValue onClick={onOpenList}>
            <span className="ds-emoji">
              <ListIcon list={list} />
            </span>
            {list.name}
          </PropValue>
        </PropRow>
        <ColorProp {...detail} />
      </dl>
      <ItemPhotoGrid {...detail} />
    </aside>
  );
}
