import { Check } from "lucide-react";
import { type MouseEvent, type ReactNode, useRef } from "react";
import { recipeTopSteps, stepTree } from "../../state/recipeTrees";
import type { Recipe, RecipeStep } from "../../state/types";
import { useSettings } from "../../state/useSettings";
import { recipeOperations } from "../recipeOperations";
import { AddRowButtons } from "./AddRowButtons";
import { RowEditButton, StepInlineEditor } from "./inlineEditors";
import "./recipeRows.css";
import { newRowId, useRowEditing } from "./useRowEditing";

const { addStep, updateStep, toggleStep } = recipeOperations;

/** The steps as numbered cards, with one level of sub-steps. */
export function StepCards({ recipe }: { recipe: Recipe }) {
  const { prefs } = useSettings();
  const editing = useRowEditing(recipe, "step");
  const { editedId, counter, start, end } = editing;
  const top = recipeTopSteps(recipe);
  return (
    <>
      {top.length ? (
        <ol className="step-cards">
          {top.map((step, index) => (
            <Step
              key={step.id}
              recipe={recipe}
              step={step}
              editing={editing}
              marker={step.checked ? <Check /> : index + 1}
              subSteps={prefs.subItems ? stepTree.children(recipe.steps, step.id) : []}
            />
          ))}
        </ol>
      ) : (
        <p className="recipe-no-rows">Žádný postup</p>
      )}
      {!recipe.locked && (
        <div className="recipe-add" data-edit-place>
          {editedId === newRowId ? (
            <div key={counter} className="step-card is-edited">
              <span className="step-card__marker">{top.length + 1}</span>
              <div className="step-card__body">
                <StepInlineEditor
                  onSave={({ text = "" }, addNext) => {
                    addStep(recipe.id, { text });
                    end(newRowId, addNext);
                  }}
                  onCancel={() => end(newRowId)}
                />
              </div>
            </div>
          ) : (
            <AddRowButtons recipeId={recipe.id} label="Přidat krok" onAdd={() => start(newRowId)} />
          )}
        </div>
      )}
    </>
  );
}

interface StepProps {
  recipe: Recipe;
  step: RecipeStep;
  editing: ReturnType<typeof useRowEditing>;
  /** Absent for a sub-step, which is a line in its step's card. */
  marker?: ReactNode;
  subSteps?: readonly RecipeStep[];
}

function Step({ recipe, step, editing, marker, subSteps = [] }: StepProps) {
  const { id, text, checked = false } = step;
  const { editedId, start, end } = editing;
  const isEdited = id === editedId;
  const holdsEditor = isEdited || subSteps.some((sub) => sub.id === editedId);

  // The press that ends an edit closes the editor before its click arrives.
  const pressEndsEdit = useRef(false);
  const toggle = (event: MouseEvent) => {
    event.stopPropagation();
    const isKeyboard = event.detail === 0;
    if (!isEdited && (isKeyboard || !pressEndsEdit.current)) toggleStep(recipe.id, id);
  };

  const classes = [
    marker ? "step-card" : "step-line",
    isEdited ? "is-edited" : checked && "is-done",
  ];
  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: its text is a checkbox, whose click bubbles here
    <li
      className={classes.filter(Boolean).join(" ")}
      data-edit-place
      onPointerDown={() => {
        pressEndsEdit.current = holdsEditor;
      }}
      onClick={toggle}
    >
      {marker && <span className="step-card__marker">{marker}</span>}
      <div className="step-card__body">
        {isEdited ? (
          <StepInlineEditor
            row={step}
            onSave={(changed) => {
              if (changed.text) updateStep(recipe.id, id, changed);
              end(id);
            }}
            onCancel={() => end(id)}
          />
        ) : (
          <button type="button" role="checkbox" className="step-card__text" aria-checked={checked}>
            {text}
          </button>
        )}
        {subSteps.length > 0 && (
          <ul>
            {subSteps.map((sub) => (
              <Step key={sub.id} recipe={recipe} step={sub} editing={editing} />
            ))}
          </ul>
        )}
      </div>
      {!isEdited && (
        <RowEditButton
          label={recipe.locked ? "Detail kroku" : "Upravit krok"}
          onClick={() => start(id)}
        />
      )}
    </li>
  );
}
