/*
 * Edits one ingredient of a recipe, new or existing, in a sheet. The rules object tells
 * useRowEditor how to read, check and store an ingredient; the hook returns the form, and its
 * `frame` is spread into RowSheet. Fields, pickers and photos all report changes through the same
 * `edit`, so nothing is written to the recipe until the form is saved. The photo draft and the
 * editor depend on each other: the draft needs the form, and saving needs to know whether the
 * draft is busy.
 */
import { useState } from "react";
import { useCategories } from "../../catalogue/useCategories";
import { CategoryField } from "../../lists/editor/CategoryField";
import "../../lists/editor/ItemEditor.css";
import { QuantityField } from "../../lists/editor/QuantityField";
import { ItemCategoryPicker } from "../../lists/pickers/ItemCategoryPicker";
import { ItemUnitPicker } from "../../lists/pickers/ItemUnitPicker";
import { PhotosField } from "../../photos/PhotosField";
import { usePhotoDraft } from "../../photos/usePhotoDraft";
import { useHaptics } from "../../shell/haptics/useHaptics";
import { RichTextEditor } from "../../shell/richtext/RichTextEditor";
import { richTextMaxLength } from "../../shell/richtext/richText";
import type { RecipeIngredient } from "../../state/types";
import { recipeOperations } from "../recipeOperations";
import { ingredientKind } from "../rules/rowKinds";
import { RowSheet } from "./RowSheet";
import { type IngredientForm, ingredientFormOf, ingredientPatch } from "./rowForms";
import { type RowEditorRules, type RowParams, useRowEditor } from "./useRowEditor";

const rules: RowEditorRules<RecipeIngredient, IngredientForm> = {
  kind: ingredientKind,
  formOf: ingredientFormOf,
  // A name made of spaces counts as missing, in line with the trimming in ingredientPatch.
  isBlank: ({ name }) => !name.trim(),
  // Passing the form as its own changes makes the patch complete, with the name trimmed and the
  // quantity built. The empty name before it gives the object a definite name, since the patch's
  // own is optional; the patch then overrides it.
  add: (recipeId, form) =>
    recipeOperations.addIngredient(recipeId, { name: "", ...ingredientPatch(form, form) }),
  // `changed` decides which fields are written, while `form` supplies both halves of the quantity:
  // if the amount alone was edited, the stored unit still goes into it.
  update: (recipeId, rowId, form, changed) =>
    recipeOperations.updateIngredient(recipeId, rowId, ingredientPatch(form, changed)),
  remove: recipeOperations.removeIngredient,
  goneText: "Ingredience byla mezitím smazána",
  unsavedText: "Ingredience má rozdělané změny. Uložit je před zavřením?",
  deleteLabel: "Smazat ingredienci",
  // A row without a name is quoted as an empty one instead of "undefined".
  deleteText: ({ name = "" }) => `Opravdu smazat „${name}"?`,
};

export function IngredientSheet(params: RowParams) {
  const { categories } = useCategories();
  const { impact } = useHaptics();
  // `photos` is declared further down, so this function may run only after that line, as it does
  // on saving. Calling it while useRowEditor renders would throw. The written return type spares
  // TypeScript from inferring the two constants from each other.
  const editor = useRowEditor(rules, params, (): boolean => photos.busy);
  const { form, edit, isBlank, mainField, frame } = editor;
  const { isNew, readOnly } = frame;
  const photos = usePhotoDraft({
    photos: form.photos,
    // The parameter hides the outer `photos`: it is the new value of the form field, not the
    // draft.
    onChange: (photos) => edit({ photos }),
    name: "[RecipeRowPage]",
  });
  const [photoFailed, setPhotoFailed] = useState(false);
  // One value for both pickers means that they can't be open together.
  const [picking, setPicking] = useState<"category" | "unit" | null>(null);

  const closePicker = () => setPicking(null);
  // Shared ending of both pickers: the change enters the form first, then the picker closes.
  // Cancelling goes through closePicker alone and leaves the form as it was.
  const pick = (change: Partial<IngredientForm>) => {
    edit(change);
    closePicker();
    impact();
  };

  return (
    <RowSheet
      {...frame}
      busy={photos.busy}
      title={
        <>
          <span className="sr-only">Ingredience</span>
          <input
            ref={mainField}
            className={isBlank ? "field is-wrong" : "field"}
            placeholder="Název ingredience"
            aria-label="Název ingredience"
            aria-invalid={isBlank}
            autoComplete="off"
            enterKeyHint="done"
            data-autofocus={isNew ? "" : undefined}
            readOnly={readOnly}
            value={form.name}
            onChange={({ target }) => edit({ name: target.value })}
          />
        </>
      }
      pickers={
        <>
          {picking === "category" && (
            <ItemCategoryPicker
              categories={categories}
              value={form.category}
              onCancel={closePicker}
              onPick={(category) => pick({ category })}
            />
          )}
          {picking === "unit" && (
            <ItemUnitPicker
              value={form.unit}
              onCancel={closePicker}
              onPick={(unit) => pick({ unit })}
            />
          )}
        </>
      }
    >
      {isBlank && (
        <p className="field-error" role="alert">
          Název je povinný.
        </p>
      )}
      <h3 className="field-label">Kategorie</h3>
      <CategoryField
        value={form.category}
        onPick={readOnly ? undefined : () => setPicking("category")}
      />
      <h3 className="field-label">Množství</h3>
      <QuantityField
        form={form}
        edit={edit}
        onPickUnit={() => setPicking("unit")}
        readOnly={readOnly}
      />
      <h3 className="field-label">Poznámka</h3>
      <RichTextEditor
        value={form.notes}
        onChange={(notes) => edit({ notes })}
        placeholder="Značka, příprava, pro koho to je… Tučně, odrážky i barvy zvládne."
        maxLength={richTextMaxLength}
        readOnly={readOnly}
        rows={3}
      />
      <PhotosField
        photos={form.photos}
        srcById={photos.srcById}
        busy={photos.busy}
        onAdd={async (source) => {
          // Clears the message of an earlier attempt, so that it isn't shown while the new photo
          // is still being added.
          setPhotoFailed(false);
          // A false result from the draft brings the message up; success keeps it hidden.
          setPhotoFailed(!(await photos.add(source)));
        }}
        onChange={(photos) => edit({ photos })}
        readOnly={readOnly}
      />
      {photoFailed && (
        <p className="field-error" role="alert">
          Fotku se nepodařilo přidat.
        </p>
      )}
    </RowSheet>
  );
}
