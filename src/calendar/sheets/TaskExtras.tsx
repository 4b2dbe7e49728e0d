/*
 * Lays out the optional fields of a new task and opens the pickers that some of them need. Values
 * and changes pass straight through `form` and `edit`, so the parent owns the data. The only state
 * here is which picker is open.
 */
import { type ReactNode, useState } from "react";
import { formatRemindLead } from "../../lists/dates/remindLead";
import { CategoryField } from "../../lists/editor/CategoryField";
import { CountdownRows } from "../../lists/editor/CountdownRows";
import { FormRow } from "../../lists/editor/FormRow";
import { ColorRow, NotesField, RatingField } from "../../lists/editor/fields";
import { ItemPicker, type ItemPickerName } from "../../lists/editor/ItemPicker";
import type { ItemFieldProps } from "../../lists/editor/itemForm";
import { PlaceRow } from "../../lists/editor/PlaceRow";
import { QuantityField } from "../../lists/editor/QuantityField";

/**
 * `readOnly` is taken out because a new task can always be edited. `photos` arrives as a finished
 * node, and a parent that passes false shows none.
 */
interface TaskExtrasProps extends Omit<ItemFieldProps, "readOnly"> {
  photos: ReactNode;
}

/** The fields of a list item that a new task can be given beside its name and date. */
export function TaskExtras({ form, edit, photos }: TaskExtrasProps) {
  // One name for all pickers, so at most one is open. Null means none.
  const [picking, setPicking] = useState<ItemPickerName | null>(null);
  const field = { form, edit, readOnly: false };
  return (
    <section aria-label="Další údaje">
      <h3 className="field-label">Kategorie</h3>
      <CategoryField value={form.category} onPick={() => setPicking("category")} />
      <QuantityField {...field} onPickUnit={() => setPicking("unit")} />
      <NotesField {...field} />
      <div className="pane row-group form-group">
        <PlaceRow {...field} />
        <ColorRow
          color={form.color}
          otherLabel="Vlastní barva"
          onPress={() => setPicking("color")}
          onClear={() => edit({ color: null })}
        />
        <FormRow
          icon="🔔"
          label={form.remindEnabled ? formatRemindLead(form.remindLeadMinutes) : "Bez připomenutí"}
          onPress={() => setPicking("lead")}
          clear={
            form.remindEnabled && {
              label: "Vypnout připomenutí",
              // Only the flag is switched off and the lead minutes stay in the form.
              // `taskDraftExtras` leaves both out of the draft while the flag is off.
              run: () => edit({ remindEnabled: false }),
            }
          }
        />
      </div>
      <RatingField {...field} unnamed="úkolu" />
      {photos}
      <h3 className="field-label">Odpočítávání</h3>
      <CountdownRows {...field} />
      {picking && (
        <ItemPicker name={picking} form={form} edit={edit} onClose={() => setPicking(null)} />
      )}
    </section>
  );
}
