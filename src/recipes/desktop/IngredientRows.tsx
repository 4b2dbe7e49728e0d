import { Fragment, useState } from "react";
import { CheckButton } from "../../shell/ds/CheckButton";
import "../../shell/ds/rows.css";
import { MarkdownText } from "../../shell/richtext/MarkdownText";
import { ingredientTree, recipeTopIngredients } from "../../state/recipeTrees";
import type { Recipe, RecipeIngredient } from "../../state/types";
import { useSettings } from "../../state/useSettings";
import { recipeServings, servingsLabel } from "../recipeLabels";
import { recipeOperations } from "../recipeOperations";
import { normalizeIngredientQty, scaleQty } from "../rules/quantities";
import { AddRowButtons } from "./AddRowButtons";
import { IngredientInlineEditor, RowEditButton } from "./inlineEditors";
import "./recipeRows.css";
import { newRowId, useRowEditing } from "./useRowEditing";

const { addIngredient, updateIngredient, toggleIngredient } = recipeOperations;

/** The ingredients with one level of sub-rows, for the given number of servings. */
export function IngredientRows({ recipe, servings }: { recipe: Recipe; servings: number }) {
  const { prefs } = useSettings();
  const { editedId, counter, start, end, openSheet } = useRowEditing(recipe, "ingredient");
  const top = recipeTopIngredients(recipe);
  const base = recipeServings(recipe);
  /** Only the rows present at mount get the staggered entry animation. */
  const [firstIds] = useState(() => top.map(({ id }) => id));

  const editor = (row: RecipeIngredient) => (
    <IngredientInlineEditor
      row={row}
      qtyTitle={servings === base ? undefined : `Množství pro ${servingsLabel(base)}`}
      onSave={(changed) => {
        const { qty } = changed;
        const patch =
          qty === undefined ? changed : { ...changed, qty: normalizeIngredientQty(qty) };
        if (Object.keys(patch).length) updateIngredient(recipe.id, row.id, patch);
        end(row.id);
      }}
      onCancel={() => end(row.id)}
      onMore={() => openSheet(row.id)}
    />
  );

  const line = (row: RecipeIngredient, parent?: RecipeIngredient) => {
    const { id, name, checked = false } = row;
    const isEdited = id === editedId;
    const toggle = () => toggleIngredient(recipe.id, id);
    const position = firstIds.indexOf(parent?.id ?? id);
    const classes = [
      "ds-row recipe-line",
      parent && "recipe-line--sub",
      isEdited ? "is-edited" : checked && "ds-row--done",
    ];
    return (
      <li
        key={id}
        className={classes.filter(Boolean).join(" ")}
        style={{ animationDelay: position < 0 ? "0s" : `${0.2 + 0.07 * Math.min(position, 7)}s` }}
        data-edit-place
      >
        {isEdited ? (
          editor(row)
        ) : (
          <>
            {!parent && <CheckButton done={checked} label={name} size={16} onClick={toggle} />}
            <span className="recipe-line__text">
              <button
                type="button"
                className="ds-row__name"
                // A top row's tab stop is its check button.
                {...(parent ? { role: "checkbox", "aria-checked": checked } : { tabIndex: -1 })}
                onClick={toggle}
              >
                {name}
              </button>
              {!parent && <MarkdownText text={row.notes} />}
            </span>
            <RowEditButton
              label={recipe.locked ? "Detail suroviny" : "Upravit surovinu"}
              onClick={() => start(id)}
            />
            <span className="recipe-line__qty">{scaleQty(row.qty, servings / base)}</span>
          </>
        )}
      </li>
    );
  };

  return (
    <>
      {top.length ? (
        <ul className="ds-rows recipe-lines">
          {top.map((row) => (
            <Fragment key={row.id}>
              {line(row)}
              {prefs.subItems &&
                ingredientTree.children(recipe.ingredients, row.id).map((sub) => line(sub, row))}
            </Fragment>
          ))}
        </ul>
      ) : (
        <p className="recipe-no-rows">Žádné ingredience</p>
      )}
      {!recipe.locked && (
        <div className="recipe-add" data-edit-place>
          {editedId === newRowId ? (
            <div key={counter} className="ds-row recipe-line is-edited">
              <IngredientInlineEditor
                onSave={({ name = "", qty = "" }, addNext) => {
                  addIngredient(recipe.id, { name, qty: normalizeIngredientQty(qty) });
                  end(newRowId, addNext);
                }}
                onCancel={() => end(newRowId)}
              />
            </div>
          ) : (
            <AddRowButtons
              recipeId={recipe.id}
              label="Přidat surovinu"
              onAdd={() => start(newRowId)}
            />
          )}
        </div>
      )}
    </>
  );
}
