/*
 * Supplies the form, fields and pickers from which the recipe sheets are built. The fields keep no
 * values: they read `state.form` and report through `state.edit`, so one RecipeFormState must be
 * shared by all parts of a sheet. Which picker is open is the caller's to hold; RecipePicker
 * renders it by name and asks through onClose to be closed. Meal types have two ways in, the pills
 * and the sheet for a new type.
 */
import { type ReactNode, useId } from "react";
import { ListIconPicker } from "../../catalogue/ListIconPicker";
import { ListColorPicker } from "../../lists/pickers/ListColorPicker";
import { PaleEmojiText } from "../../shell/controls/PaleEmojiText";
import { FormFooter } from "../../shell/sheets/FormFooter";
import { MealPill } from "../MealPill";
import { withUnknownMeals } from "../mealTypes";
import { maxServings } from "../recipeLabels";
import { MealTypeEditSheet } from "./MealTypeEditSheet";
import { maxMinutes } from "./recipeForm";
import "./sheetFields.css";
import type { RecipeFormState } from "./useRecipeForm";

// Shared by the sheets for a new and an existing recipe.

interface FieldProps {
  state: RecipeFormState;
}

interface RecipeSheetFormProps {
  submitLabel: string;
  /**
   * Disables the submit button; cancelling stays possible.
   */
  busy?: boolean;
  onSubmit: () => void;
  onCancel: () => void;
  children: ReactNode;
}

export function RecipeSheetForm(props: RecipeSheetFormProps) {
  const { submitLabel, busy, onSubmit, onCancel, children } = props;
  return (
    <form
      noValidate
      onSubmit={(event) => {
        // Done for a picker's bubbled submit too, before the check below tells the two apart.
        event.preventDefault();
        // React bubbles the submit of a picker's own form through its portal.
        if (event.target === event.currentTarget) onSubmit();
      }}
    >
      {children}
      <FormFooter submitLabel={submitLabel} submitDisabled={busy} onCancel={onCancel} />
    </form>
  );
}

/**
 * autoFocus sets a data attribute, not the browser's own autofocus, so the sheet around it has to
 * act on it.
 */
export function RecipeNameField({ state, autoFocus }: FieldProps & { autoFocus?: boolean }) {
  const id = useId();
  return (
    <>
      <label className="field-label" htmlFor={id}>
        📝 Název
      </label>
      <input
        id={id}
        className="field"
        placeholder="Název receptu"
        maxLength={80}
        autoComplete="off"
        data-autofocus={autoFocus ? "" : undefined}
        value={state.form.name}
        onChange={({ target }) => state.edit({ name: target.value })}
      />
    </>
  );
}

export function MealField({ state, onAdd }: FieldProps & { onAdd: () => void }) {
  const { form, edit, mealTypes } = state;
  // The pill without a type has the key "", while the form holds null. The two are converted both
  // ways below: null marks that pill as active, and choosing it stores null. The current meal is
  // passed along for the case that it isn't among the known types.
  const choices = withUnknownMeals([{ key: "", label: "Bez typu" }, ...mealTypes], [form.meal]);
  return (
    <>
      <h3 className="field-label">Typ jídla</h3>
      <div className="recipe-form__meals">
        {choices.map((type) => (
          <MealPill
            key={type.key}
            type={type}
            active={type.key === (form.meal ?? "")}
            onChoose={(key) => edit({ meal: key || null })}
          />
        ))}
        <button
          type="button"
          className="pill"
          aria-label="Přidat vlastní typ jídla"
          onClick={onAdd}
        >
          + Vlastní
        </button>
      </div>
    </>
  );
}

/**
 * `field` must name a text field of the form, as it serves for reading and for editing. What
 * remains beside the label is spread onto the input.
 */
const numberFields = [
  { field: "timeMinutes", label: "⏱ Čas (minuty)", placeholder: "např. 30", max: maxMinutes },
  { field: "servings", label: "🍽 Porce", placeholder: "např. 4", max: maxServings },
] as const;

/**
 * The typed text goes into the form as it is; recipePatchOf turns it into a number on saving.
 */
export function TimeAndServingsFields({ state: { form, edit } }: FieldProps) {
  return (
    <div className="recipe-form__numbers">
      {numberFields.map(({ field, label, ...input }) => (
        <label key={field}>
          <span className="field-label">
            <PaleEmojiText text={label} />
          </span>
          <input
            {...input}
            className="field"
            type="number"
            inputMode="numeric"
            min={1}
            value={form[field]}
            onChange={({ target }) => edit({ [field]: target.value })}
          />
        </label>
      ))}
    </div>
  );
}

export type RecipePickerName = "icon" | "color" | "meal";

interface RecipePickerProps extends FieldProps {
  /**
   * Null renders nothing, so the component can stay mounted while no picker is open.
   */
  name: RecipePickerName | null;
  onClose: () => void;
}

/** The sheet in which one field of the form is chosen. */
export function RecipePicker({ state, name, onClose }: RecipePickerProps) {
  const { form, editStyle, addMealType } = state;
  // Wraps a setter so that the picker closes once the value has been taken. The comma in
  // `<Value,>` keeps the type parameter from being read as a JSX tag.
  const closingAfter =
    <Value,>(take: (value: Value) => void) =>
    (value: Value) => {
      // The return value is ignored, so the picker closes even if addMealType returns false.
      take(value);
      onClose();
    };
  switch (name) {
    case "icon":
      // Icon and colour go through editStyle, which also sets styleByUser; a plain `edit` would
      // leave that flag as it was.
      return (
        <ListIconPicker
          collection="recipe"
          value={form.emoji}
          onCancel={onClose}
          onPick={closingAfter((emoji) => editStyle({ emoji }))}
        />
      );
    case "color":
      return (
        <ListColorPicker
          title="Vyber barvu receptu"
          value={form.color}
          onCancel={onClose}
          onPick={closingAfter((color) => editStyle({ color }))}
        />
      );
    case "meal":
      // The new type is selected in the form as well, since addMealType edits `meal` after adding
      // it.
      return <MealTypeEditSheet onCancel={onClose} onSave={closingAfter(addMealType)} />;
    default:
      return null;
  }
}
