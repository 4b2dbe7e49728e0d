import { useRef } from "react";
import { useCategoryMap } from "../../catalogue/useCategories";
import type { ParsedCartItem } from "../../state/dictationPreview";
import { otherCategory } from "../../state/listModel/categoryLevels";
import { parsedQtyText } from "../../state/listModel/quantity";
import { showToast } from "../../state/toast";
import type { ShoppingList } from "../../state/types";
import type { ParseCartResult } from "../../sync/calls/dictation";
import { dishesSummary, withServings } from "../dictation/dishes";
import { saveDishesAction } from "../dictation/dishOffer";
import { addAndCategorize } from "../dictation/newList";
import { DishHead, ItemPicture } from "../review/reviewParts";
import { type ReviewRow, useDishServings } from "../review/useDishServings";

interface CaptureReviewProps {
  parsed: ParseCartResult;
  list: ShoppingList | null;
  onAdded: () => void;
  onAgain: () => void;
}

const qtyOf = (item: ParsedCartItem) =>
  parsedQtyText(item) || parsedQtyText({ ...item, quantity: 1 });

/** What the voice page has read, before all of it goes to the list as new rows. */
export function CaptureReview({ parsed, list, onAdded, onAgain }: CaptureReviewProps) {
  const { items, recipes } = parsed;
  const { dishes, others, rows } = useDishServings(items, recipes);
  const summary = dishesSummary(withServings(recipes, dishes));
  const isAdded = useRef(false);

  function addAll(): void {
    if (isAdded.current) return;
    if (!list) {
      showToast("Nejdřív otevři nákupní seznam");
      return;
    }
    const newItems = rows.map(({ item }) => ({
      name: item.name,
      qty: qtyOf(item),
      category: item.category ?? otherCategory,
    }));
    // A refusal has shown its toast; the dictation stays on the page.
    if (!addAndCategorize(list.id, newItems).ok) return;
    isAdded.current = true;
    showToast(`Přidáno ${rows.length} položek ✨${summary && ` · ${summary}`}`, {
      action: saveDishesAction(recipes),
    });
    onAdded();
  }

  return (
    <>
      {summary && !dishes.length && <p className="sheet-sub">🍳 {summary}</p>}
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: it scrolls, and may hold nothing focusable */}
      <div className="review-body" tabIndex={0}>
        {dishes.map((group) => (
          <section key={group.dish}>
            <DishHead {...group} />
            <Rows rows={group.rows} />
          </section>
        ))}
        {others.length > 0 && <Rows rows={others} />}
      </div>
      <div className="voice-stage__actions">
        <button type="button" className="btn btn--primary btn--wide" onClick={addAll}>
          Přidat všechny do {list?.name || "seznamu"}
        </button>
        <button type="button" className="btn" onClick={onAgain}>
          Zkusit znovu
        </button>
      </div>
    </>
  );
}

function Rows({ rows }: { rows: readonly ReviewRow[] }) {
  const categories = useCategoryMap();
  return (
    <ul className="pane review-rows">
      {rows.map(({ key, item }) => (
        <li key={key} className="review-row">
          <ItemPicture item={item} />
          <span className="review-row__text">
            {item.name}{" "}
            <small>
              {qtyOf(item)} · {(categories[item.category ?? ""] ?? categories[otherCategory])?.name}
            </small>
          </span>
        </li>
      ))}
    </ul>
  );
}
