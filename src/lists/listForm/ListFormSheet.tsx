import { useId, useState } from "react";
import { ListIconPicker } from "../../catalogue/ListIconPicker";
import { ItemPhotos } from "../../photos/ItemPhotos";
import { usePhotoDraft } from "../../photos/usePhotoDraft";
import { StarRating } from "../../shell/controls/StarRating";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { RichTextEditor } from "../../shell/richtext/RichTextEditor";
import { richTextMaxLength } from "../../shell/richtext/richText";
import { FormFooter } from "../../shell/sheets/FormFooter";
import { RoutedSheet } from "../../shell/sheets/RoutedSheet";
import { SheetPopupHeader } from "../../shell/sheets/SheetPopupHeader";
import { useUnsavedChangesGuard } from "../../shell/sheets/useUnsavedChangesGuard";
import { showToast } from "../../state/toast";
import { DeadlineRow } from "../dates/DeadlineRow";
import { ListIcon } from "../parts/ListIcon";
import { ListColorPicker } from "../pickers/ListColorPicker";
import { type ListEdits, unsavedListText } from "./listForm";
import { StyleButtons } from "./StyleButtons";
import { useListForm } from "./useListForm";
import { useRecipients } from "./useRecipients";

const shopSuggestions = ["Albert", "Lidl", "Kaufland", "Tesco", "DM", "Makro", "Billa"];

/** Creates a list, or edits the one with the given id. */
export function ListFormSheet({ id }: { id?: string }) {
  const { list, form, isChanged, edit, editStyle, save } = useListForm(id);
  const recipients = useRecipients();
  const { back } = useNavigation();
  const [picking, setPicking] = useState<"icon" | "color" | null>(null);
  const fieldId = useId();
  const photos = usePhotoDraft({
    photos: form.photos,
    onChange: (photos) => edit({ photos }),
    name: "[EditListPage]",
  });

  const pickStyle = (change: ListEdits) => {
    editStyle(change);
    setPicking(null);
  };
  const saveLabel = id ? "Uložit" : "Vytvořit";
  const aims = "název, ikonu, barvu, hodnocení, fotky, popis i termín nákupu";

  const saveForm = (): boolean => {
    if (photos.busy || !save("Zadej název seznamu")) return false;
    const name = form.name.trim();
    showToast(id ? `Seznam „${name}" upraven ✓` : `Seznam „${name}" vytvořen ✨`);
    return true;
  };
  /** Dragging down and Back happen by accident, so they ask first. The sheet's buttons don't. */
  const mayClose = useUnsavedChangesGuard({
    text: unsavedListText(!id),
    save: saveLabel,
    isChanged: isChanged(),
    onSave: saveForm,
    onLeave: back,
  });

  return (
    <RoutedSheet variant="popup" pinKey={id ?? "new-list"} canClose={mayClose}>
      {({ cancel, closeRoute }) => {
        const saveAndClose = () => {
          if (saveForm()) closeRoute();
        };
        return (
          <>
            <SheetPopupHeader
              title={id ? "Editace košíku" : "Nový košík"}
              onClose={cancel}
              onSave={saveAndClose}
              saveLabel={saveLabel}
              saveDisabled={photos.busy}
            />
            <p className="sheet-sub">{id ? `Změň ${aims}` : `Nastav ${aims}`}</p>
            <form
              onSubmit={(event) => {
                event.preventDefault();
                saveAndClose();
              }}
            >
              <label className="field-label" htmlFor={`${fieldId}-name`}>
                📝 Název
              </label>
              <input
                id={`${fieldId}-name`}
                className="field"
                placeholder="Název seznamu"
                maxLength={40}
                autoComplete="off"
                data-autofocus={id ? undefined : ""}
                value={form.name}
                onChange={(event) => edit({ name: event.target.value })}
              />
              <StyleButtons
                of="košíku"
                icon={<ListIcon emoji={form.emoji} />}
                color={form.color}
                onOpenPicker={setPicking}
              >
                <StarRating
                  value={form.rating}
                  ariaLabel="Hodnocení košíku"
                  onChange={(rating) => edit({ rating })}
                />
              </StyleButtons>
              {!id && (
                <>
                  <label className="field-label" htmlFor={`${fieldId}-shop`}>
                    🏪 Obchod
                  </label>
                  <input
                    id={`${fieldId}-shop`}
                    className="field"
                    placeholder="např. Albert"
                    list={`${fieldId}-shops`}
                    autoComplete="off"
                    value={form.shop}
                    onChange={(event) => edit({ shop: event.target.value })}
                  />
                  <datalist id={`${fieldId}-shops`}>
                    {shopSuggestions.map((shop) => (
                      <option key={shop} value={shop} />
                    ))}
                  </datalist>
                </>
              )}
              <span className="field-label">Popis</span>
              <RichTextEditor
                value={form.description}
                onChange={(description) => edit({ description })}
                placeholder="K čemu je tenhle košík? Tučně, odrážky i barvy zvládne. (nepovinné)"
                maxLength={richTextMaxLength}
                rows={4}
              />
              {!list?.sharedBy && (
                <DeadlineRow
                  rule={form.deadline}
                  familyMembers={recipients}
                  onChange={(deadline) => edit({ deadline })}
                />
              )}
              <ItemPhotos {...photos.stripProps} />
              <FormFooter submitLabel={saveLabel} submitDisabled={photos.busy} onCancel={cancel} />
            </form>
            {picking === "icon" && (
              <ListIconPicker
                value={form.emoji}
                onCancel={() => setPicking(null)}
                onPick={(emoji) => pickStyle({ emoji })}
              />
            )}
            {picking === "color" && (
              <ListColorPicker
                value={form.color}
                onCancel={() => setPicking(null)}
                onPick={(color) => pickStyle({ color })}
              />
            )}
          </>
        );
      }}
    </RoutedSheet>
  );
}
