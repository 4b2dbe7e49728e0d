import { useState } from "react";
import { DeadlineRow } from "../../lists/dates/DeadlineRow";
import { StyleButtons } from "../../lists/listForm/StyleButtons";
import { PhotosField } from "../../photos/PhotosField";
import { usePhotoDraft } from "../../photos/usePhotoDraft";
import { unsavedRecipeText } from "../../recipes/form/recipeForm";
import {
  MealField,
  RecipeNameField,
  RecipePicker,
  type RecipePickerName,
  RecipeSheetForm,
  TimeAndServingsFields,
} from "../../recipes/form/sheetFields";
import { useRecipeForm } from "../../recipes/form/useRecipeForm";
import { useRecipe } from "../../recipes/useRecipes";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { RichTextEditor } from "../../shell/richtext/RichTextEditor";
import { richTextMaxLength } from "../../shell/richtext/richText";
import { RoutedSheet } from "../../shell/sheets/RoutedSheet";
import { SheetPopupHeader } from "../../shell/sheets/SheetPopupHeader";
import { useUnsavedChangesGuard } from "../../shell/sheets/useUnsavedChangesGuard";

const title = "Upravit recept";

export default function EditRecipePage({ id }: { id: string }) {
  const recipe = useRecipe(id);
  const state = useRecipeForm(recipe);
  const { form, edit } = state;
  const { back } = useNavigation();
  const [picking, setPicking] = useState<RecipePickerName | null>(null);
  const photos = usePhotoDraft({
    photos: form.photos,
    onChange: (photos) => edit({ photos }),
    name: "[EditRecipePage]",
  });
  const save = () => !photos.busy && state.save();
  const mayClose = useUnsavedChangesGuard({
    text: unsavedRecipeText(false),
    isChanged: recipe !== null && state.isChanged,
    onSave: save,
    onLeave: back,
  });

  return (
    <RoutedSheet variant="popup" pinKey={`recipe-edit-${id}`} canClose={mayClose}>
      {({ cancel, closeRoute }) => {
        if (!recipe) return <NotFound onClose={cancel} />;
        const saveAndClose = () => {
          if (save()) closeRoute();
        };
        return (
          <>
            <SheetPopupHeader
              title={title}
              onClose={cancel}
              onSave={saveAndClose}
              saveDisabled={photos.busy}
            />
            <p className="sheet-sub">
              Změň název, ikonu, barvu, typ jídla, čas, popis, termín i fotky
            </p>
            <RecipeSheetForm
              submitLabel="Uložit"
              busy={photos.busy}
              onSubmit={saveAndClose}
              onCancel={cancel}
            >
              <RecipeNameField state={state} />
              <StyleButtons
                of="receptu"
                icon={form.emoji}
                color={form.color}
                onOpenPicker={setPicking}
              />
              <MealField state={state} onAdd={() => setPicking("meal")} />
              <TimeAndServingsFields state={state} />
              <h3 className="field-label">Popis</h3>
              <RichTextEditor
                value={form.description}
                onChange={(description) => edit({ description })}
                placeholder="K čemu je tenhle recept? Tučně, odrážky i barvy zvládne. (nepovinné)"
                maxLength={richTextMaxLength}
                rows={4}
              />
              {!recipe.sharedBy && (
                <DeadlineRow
                  title="Termín receptu"
                  subtitle="Kdy chceš vařit a jestli ti to máme připomenout (push jen tobě)"
                  rule={form.deadline}
                  onChange={(rule) => edit({ deadline: { ...rule, remindRecipientUserIds: [] } })}
                />
              )}
              <PhotosField {...photos.stripProps} />
            </RecipeSheetForm>
            <RecipePicker state={state} name={picking} onClose={() => setPicking(null)} />
          </>
        );
      }}
    </RoutedSheet>
  );
}

function NotFound({ onClose }: { onClose: () => void }) {
  return (
    <>
      <div className="sheet-popup-header">
        <h2 className="sheet-title">{title}</h2>
      </div>
      <p className="sheet-sub">Recept se nenašel.</p>
      <div className="sheet-foot">
        <button type="button" className="btn" onClick={onClose}>
          Zavřít
        </button>
      </div>
    </>
  );
}
