/*
 * Edits the text of one recipe step in a sheet. The rules object supplies useRowEditor with
 * reading, checking and storing of a step, and the hook's `frame` goes on to RowSheet. The single
 * text field feeds `edit`, and a refused save comes back as isBlank, which marks the field and
 * shows the message.
 */
import { useId } from "react";
import type { RecipeStep } from "../../state/types";
import { recipeOperations } from "../recipeOperations";
import { stepKind } from "../rules/rowKinds";
import { RowSheet } from "./RowSheet";
import { stepNumber } from "./rowForms";
import { type RowEditorRules, type RowParams, useRowEditor } from "./useRowEditor";

const rules: RowEditorRules<RecipeStep, { text: string }> = {
  kind: stepKind,
  // A null row, as for a new step, starts with empty text.
  formOf: (row) => ({ text: row?.text ?? "" }),
  isBlank: ({ text }) => !text.trim(),
  add: (recipeId, { text }) => recipeOperations.addStep(recipeId, { text: text.trim() }),
  // An unedited text is absent from the changes, so an empty patch is passed. An emptied text
  // doesn't get this far, because isBlank stops the save first.
  update: (recipeId, rowId, _form, { text }) =>
    recipeOperations.updateStep(recipeId, rowId, text ? { text: text.trim() } : {}),
  remove: recipeOperations.removeStep,
  goneText: "Krok byl mezitím smazán",
  unsavedText: "Krok má rozdělané změny. Uložit je před zavřením?",
  deleteLabel: "Smazat krok",
  deleteText: () => "Opravdu smazat krok?",
};

export function StepSheet(params: RowParams) {
  const { recipe, row, form, edit, isBlank, mainField, frame } = useRowEditor(rules, params);
  const fieldId = useId();
  // The second top-level step gives 2, and so does a sub-step below it. A new step has no number
  // and gets its own title.
  const number = recipe && row ? stepNumber(recipe.steps, row) : "";
  return (
    <RowSheet {...frame} title={frame.isNew ? "Nový krok" : `Krok ${number}`}>
      <label className="field-label" htmlFor={fieldId}>
        Postup
      </label>
      <textarea
        ref={mainField}
        id={fieldId}
        className={isBlank ? "field is-wrong" : "field"}
        rows={6}
        placeholder="Co se v tomhle kroku udělá…"
        aria-label="Postup kroku"
        aria-invalid={isBlank}
        data-autofocus={frame.isNew ? "" : undefined}
        readOnly={frame.readOnly}
        value={form.text}
        onChange={({ target }) => edit({ text: target.value })}
      />
      {isBlank && (
        <p className="field-error" role="alert">
          Postup nesmí být prázdný.
        </p>
      )}
    </RowSheet>
  );
}
