/*
 * Runs the editing of one recipe row, from reading it to saving, deleting and leaving. Edits are
 * kept apart from the stored row and laid over it to give the form, so a change of the row from
 * elsewhere shows in the fields not yet touched. Saving passes through `save`, which useLeaveOnce
 * receives together with the state of the row. The caller's rules do all that is specific to a
 * kind of row.
 */
import { useRef, useState } from "react";
import type { Result } from "../../lists/perform";
import { askToConfirm } from "../../shell/askToConfirm";
import { useHaptics } from "../../shell/haptics/useHaptics";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { useLeaveOnce } from "../../shell/sheets/useLeaveOnce";
import { changedEdits, useEdits } from "../../shell/useEdits";
import type { RecipeRow } from "../../state/types";
import type { RowKind } from "../rules/rowKinds";
import { useRecipe } from "../useRecipes";

export interface RowParams {
  recipeId: string;
  /** Absent for a new row. */
  rowId: string | undefined;
}

/** What differs between the ingredient sheet and the step sheet. */
export interface RowEditorRules<Row extends RecipeRow, Form> {
  kind: RowKind<Row>;
  formOf: (row: Row | null) => Form;
  isBlank: (form: Form) => boolean;
  add: (recipeId: string, form: Form) => Result;
  /**
   * Gets the whole form beside the changes, for stored values that are made of several fields.
   */
  update: (recipeId: string, rowId: string, form: Form, changed: Partial<Form>) => Result;
  remove: (recipeId: string, rowId: string) => Result;
  unsavedText: string;
  goneText: string;
  deleteLabel: string;
  deleteText: (row: Row) => string;
}

/** The form of an ingredient or a step in a sheet of its own. */
export function useRowEditor<Row extends RecipeRow, Form extends object>(
  rules: RowEditorRules<Row, Form>,
  { recipeId, rowId }: RowParams,
  isBusy: () => boolean = () => false,
) {
  const { back } = useNavigation();
  const { impact } = useHaptics();
  const recipe = useRecipe(recipeId);
  const row = recipe && rules.kind.tree.liveById(rules.kind.rowsOf(recipe), rowId);
  // A deleted row stays rendered until the sheet has closed.
  const [source, setSource] = useState(row);
  // Setting state while rendering is allowed here because the condition turns false once `source`
  // has caught up. A missing row is skipped, which keeps the last known one.
  if (row && row !== source) setSource(row);

  const stored = rules.formOf(source);
  const { edits, toSave, edit: keepEdit, saveOnce } = useEdits<Form>({}, stored);
  const [isBlank, setBlank] = useState(false);
  const mainField = useRef<HTMLInputElement & HTMLTextAreaElement>(null);
  const form = { ...stored, ...edits };
  // Decides both what an update writes and whether the sheet counts as changed on leaving.
  const changed = changedEdits(stored, toSave);

  const save = () => {
    // The busy check comes before saveOnce, so a refused attempt doesn't use it up; the same holds
    // for the blank check.
    if (isBusy()) return false;
    if (rules.isBlank(form)) {
      setBlank(true);
      mainField.current?.focus();
      return false;
    }
    // A row id decides between updating and adding. The operation's `ok` tells saveOnce whether it
    // worked.
    return saveOnce(
      () => (rowId ? rules.update(recipeId, rowId, form, changed) : rules.add(recipeId, form)).ok,
    );
  };

  const { leave, saveAndLeave, canClose } = useLeaveOnce({
    isChanged: Object.keys(changed).length > 0,
    isGone: rowId ? !row : !recipe,
    wasThere: source !== null,
    goneText: rules.goneText,
    save,
    unsavedDialog: { text: rules.unsavedText },
    goBack: back,
  });

  const remove = async () => {
    if (!row) return;
    const texts = { title: rules.deleteLabel, text: rules.deleteText(row), deletes: true };
    // Declining the question or a refused removal keeps the sheet open, with the edits intact.
    if (!(await askToConfirm(texts)) || !rules.remove(recipeId, row.id).ok) return;
    impact();
    leave();
  };

  return {
    recipe,
    row,
    form,
    edit(change: Partial<Form>) {
      // Any edit takes the error mark away; the text is checked again at the next save.
      setBlank(false);
      keepEdit(change);
    },
    /** The last save was refused, because the name or text is missing. */
    isBlank,
    mainField,
    frame: {
      pinKey: `recipe-row-${recipeId}-${rowId}`,
      isNew: !rowId,
      readOnly: Boolean(recipe?.locked),
      deleteLabel: rules.deleteLabel,
      canClose,
      onSave: saveAndLeave,
      onDelete: remove,
    },
  };
}
