import { useState } from "react";
import { ColorGrid } from "../../lists/pickers/ColorSheet";
import { recipeEmojiChoices, unsavedRecipeText } from "../../recipes/form/recipeForm";
import {
  MealField,
  RecipeNameField,
  RecipePicker,
  type RecipePickerName,
  RecipeSheetForm,
  TimeAndServingsFields,
} from "../../recipes/form/sheetFields";
import { useRecipeForm } from "../../recipes/form/useRecipeForm";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { RoutedSheet } from "../../shell/sheets/RoutedSheet";
import { SheetPopupHeader } from "../../shell/sheets/SheetPopupHeader";
import { useUnsavedChangesGuard } from "../../shell/sheets/useUnsavedChangesGuard";

const quickEmojis = recipeEmojiChoices.slice(0, 8);

export default function NewRecipePage() {
  const state = useRecipeForm(null);
  const { form, editStyle, save } = state;
  const { back } = useNavigation();
  const [picking, setPicking] = useState<RecipePickerName | null>(null);
  const isQuick = quickEmojis.includes(form.emoji);
  const mayClose = useUnsavedChangesGuard({
    text: unsavedRecipeText(true),
    save: "Vytvořit",
    isChanged: state.isChanged,
    // Opening the new recipe closes the sheet.
    onSave: () => save() && false,
    onLeave: back,
  });
  return (
    <RoutedSheet variant="popup" pinKey="new-recipe" canClose={mayClose}>
      {({ cancel }) => (
        <>
          <SheetPopupHeader title="Nový recept" onClose={cancel} />
          <p className="sheet-sub">Název, ikona a typ jídla — ingredience doplníš v detailu</p>
          <RecipeSheetForm submitLabel="Vytvořit" onSubmit={save} onCancel={cancel}>
            <RecipeNameField state={state} autoFocus />
            <h3 className="field-label">Ikona</h3>
            <div className="icon-picker__icons recipe-form__emojis">
              <button
                type="button"
                aria-label="Vybrat z více ikon"
                aria-pressed={!isQuick}
                onClick={() => setPicking("icon")}
              >
                {isQuick ? "⋯" : form.emoji}
              </button>
              {quickEmojis.map((emoji) => (
                <button
                  key={emoji}
                  type="button"
                  aria-pressed={emoji === form.emoji}
                  onClick={() => editStyle({ emoji })}
                >
                  {emoji}
                </button>
              ))}
            </div>
            <MealField state={state} onAdd={() => setPicking("meal")} />
            <TimeAndServingsFields state={state} />
            <h3 className="field-label">Barva</h3>
            <ColorGrid value={form.color} onPick={(color) => editStyle({ color })} />
          </RecipeSheetForm>
          <RecipePicker state={state} name={picking} onClose={() => setPicking(null)} />
        </>
      )}
    </RoutedSheet>
  );
}
