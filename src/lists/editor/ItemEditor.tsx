import { useState } from "react";
import { PhotosField } from "../../photos/PhotosField";
import { CopyToDaysIcon } from "../../shell/icons";
import { FormFooter } from "../../shell/sheets/FormFooter";
import { useIsDesktopV2 } from "../../shell/useIsDesktop";
import { CategoryField } from "./CategoryField";
import { CountdownRows } from "./CountdownRows";
import { DateRows } from "./DateRows";
import { ColorRow, NotesField, RatingField } from "./fields";
import "./ItemEditor.css";
import { ItemPicker, type ItemPickerName } from "./ItemPicker";
import { NameField } from "./NameField";
import { PlaceRow } from "./PlaceRow";
import { QuantityField } from "./QuantityField";
import type { ItemEditorState } from "./useItemEditor";

interface ItemEditorProps {
  editor: ItemEditorState;
  readOnly: boolean;
  /** Closes the editor, asking first about unsaved changes. */
  onClose: () => void;
}

/** The item form with its footer buttons. */
export function ItemEditor({ editor, readOnly, onClose }: ItemEditorProps) {
  const { form, edit, error, nameField, isBusy, isNew, saveLabel, saveAndLeave, remove } = editor;
  // The desktop-v2 calendar has no mode for placing copies.
  const canCopyToDays = !useIsDesktopV2();
  const [picking, setPicking] = useState<ItemPickerName | null>(null);
  if (!form) return null;

  const field = { form, edit, readOnly };
  const hasPlace = form.lat !== null;

  return (
    <>
      <form
        className="item-editor"
        noValidate
        onSubmit={(event) => {
          event.preventDefault();
          saveAndLeave();
        }}
      >
        <NameField
          {...field}
          ref={nameField}
          isMissing={error === "name"}
          autoFocus={isNew && !hasPlace}
        />
        <CategoryField
          value={form.category}
          isPlace={hasPlace}
          onPick={readOnly ? undefined : () => setPicking(hasPlace ? "symbol" : "category")}
        />
        <QuantityField {...field} onPickUnit={() => setPicking("unit")} />
        <NotesField {...field} />
        <DateRows
          {...field}
          onPickStart={() => setPicking("start")}
          onPickEnd={() => setPicking("end")}
          onPickLead={() => setPicking(form.occurAtLocal ? "lead" : "startForLead")}
        />
        <div className="pane row-group form-group">
          <ColorRow color={form.color} onPress={readOnly ? undefined : () => setPicking("color")} />
          <PlaceRow {...field} />
        </div>
        <RatingField {...field} unnamed="položky" />
        <PhotosField
          photos={form.photos}
          srcById={editor.photoSrcById}
          busy={isBusy}
          onAdd={editor.addPhotos}
          onChange={(photos) => edit({ photos })}
          readOnly={readOnly}
        />
        {error === "photos" && (
          <p className="field-error" role="alert">
            Fotku se nepodařilo přidat.
          </p>
        )}
        <h3 className="field-label">Odpočítávání</h3>
        <CountdownRows {...field} onPickStart={() => setPicking("startForCountdown")} />
        {!readOnly && (
          <>
            <FormFooter submitLabel={saveLabel} submitDisabled={isBusy} onCancel={onClose}>
              {!isNew && form.occurAtLocal && canCopyToDays && (
                <button
                  type="button"
                  className="icon-btn icon-btn--soft"
                  aria-label="Kopírovat na víc dnů"
                  title="Kopírovat na víc dnů"
                  onClick={editor.copyToDays}
                >
                  <CopyToDaysIcon />
                </button>
              )}
            </FormFooter>
            {!isNew && (
              <button type="button" className="btn btn--danger btn--wide" onClick={remove}>
                Smazat položku
              </button>
            )}
          </>
        )}
      </form>
      {picking && (
        <ItemPicker
          name={picking}
          form={form}
          edit={edit}
          onClose={(next) => setPicking(next ?? null)}
        />
      )}
    </>
  );
}
