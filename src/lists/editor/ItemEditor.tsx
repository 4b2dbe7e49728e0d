import { useState } from "react";
import { RichTextEditor } from "../../shell/richtext/RichTextEditor";
import { richTextMaxLength } from "../../shell/richtext/richText";
import { CategoryField } from "./CategoryField";
import "./ItemEditor.css";
import { ItemPicker, type ItemPickerName } from "./ItemPicker";
import { NameField } from "./NameField";
import { QuantityField } from "./QuantityField";
import type { ItemEditorState } from "./useItemEditor";

interface ItemEditorProps {
  editor: ItemEditorState;
  readOnly: boolean;
  /** Leaves the editor; the user may be asked first. */
  onClose: () => void;
}

/** Every field of an item, with what can be done at the end of them. */
export function ItemEditor({ editor, readOnly, onClose }: ItemEditorProps) {
  const { form, edit, error, nameField, isNew, saveLabel, saveAndLeave, remove } = editor;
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
        <NameField {...field} ref={nameField} autoFocus={isNew && !hasPlace} />
        <CategoryField
          form={form}
          onPick={readOnly || hasPlace ? undefined : () => setPicking("category")}
        />
        <QuantityField {...field} onPickUnit={() => setPicking("unit")} />
        <h3 className="field-label">Poznámka</h3>
        <RichTextEditor
          value={form.notes}
          onChange={(notes) => edit({ notes })}
          placeholder="Značka, kde to leží, pro koho to je… Tučně, odrážky i barvy zvládne."
          maxLength={richTextMaxLength}
          readOnly={readOnly}
          rows={3}
        />
        {error && (
          <p className="field-error" role="alert">
            {error}
          </p>
        )}
        {!readOnly && (
          <>
            <div className="sheet-foot">
              <button type="button" className="btn" onClick={onClose}>
                Zrušit
              </button>
              <button type="submit" className="btn btn--primary">
                {saveLabel}
              </button>
            </div>
            {!isNew && (
              <button type="button" className="btn btn--danger btn--wide" onClick={remove}>
                Smazat položku
              </button>
            )}
          </>
        )}
      </form>
      {picking && (
        <ItemPicker name={picking} form={form} edit={edit} onClose={() => setPicking(null)} />
      )}
    </>
  );
}
