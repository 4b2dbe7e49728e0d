/*
 * Offers the actions that concern the categories as a whole: seeding the basic ones, generating
 * some from the lists, adding one and removing all. Which buttons appear depends on whether there
 * are categories, whether the lists have items and whether the parent passes onAdd. The two
 * generating tasks run outside the component and report through a shared atom, from which the
 * buttons take their disabled state and spinner.
 */
import { useAtomValue } from "jotai";
import { askToConfirm } from "../shell/askToConfirm";
import { SpinnerIcon } from "../shell/controls/SpinnerIcon";
import { TrashIcon } from "../shell/icons";
import "./CategoryTasks.css";
import { categoryTexts } from "./categoryTexts";
import {
  categoryTaskAtom,
  generateCategoriesFromLists,
  hasItemsAtom,
  seedBasicCategories,
} from "./generateCategories";
import { useCategories } from "./useCategories";

/** The bulk actions of the categories page. */
export function CategoryTasks({ onAdd }: { onAdd?: () => void }) {
  const { categories, replaceAll } = useCategories();
  // Read from an atom and not kept in the component, so a task that is still running shows up
  // again after a remount.
  const task = useAtomValue(categoryTaskAtom);
  const hasItems = useAtomValue(hasItemsAtom);
  // Either task disables all the buttons here, so nobody can add or remove categories from this
  // pane halfway through; the spinner appears only on the button of the running task.
  const busy = task !== null;
  // Without categories, the seeding button becomes the primary one and the button that removes
  // everything is left out.
  const isFirstStep = categories.length === 0;

  const removeAll = async () => {
    const texts = {
      title: "Smazat kategorie",
      text: "Opravdu smazat všechny kategorie? Položky v košících zůstanou, jen ztratí zařazení.",
    };
    // Replacing with an empty list deletes all categories in one step, and only once the awaited
    // question has been confirmed.
    if (await askToConfirm({ ...texts, deletes: true })) replaceAll([]);
  };

  return (
    <div className={`pane category-tasks ${isFirstStep ? "is-first-step" : ""}`}>
      <button
        type="button"
        className={`btn btn--wide ${isFirstStep ? "btn--primary" : ""}`}
        disabled={busy}
        onClick={seedBasicCategories}
      >
        {task === "seed" && <SpinnerIcon />}
        Vygenerovat základní
      </button>
      {hasItems && (
        <button
          type="button"
          className="btn btn--wide"
          disabled={busy}
          onClick={generateCategoriesFromLists}
        >
          {task === "generate" && <SpinnerIcon />}
          Vygenerovat z košíků
        </button>
      )}
      {onAdd && (
        <button type="button" className="btn btn--wide" disabled={busy} onClick={onAdd}>
          + Přidat vlastní
        </button>
      )}
      {!isFirstStep && (
        <button
          type="button"
          className="btn btn--danger btn--wide"
          disabled={busy}
          onClick={removeAll}
        >
          <TrashIcon />
          Odstranit všechny kategorie
        </button>
      )}
      <p>{categoryTexts.note}</p>
    </div>
  );
}
