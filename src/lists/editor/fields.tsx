import { StarRating } from "../../shell/controls/StarRating";
import { RichTextEditor } from "../../shell/richtext/RichTextEditor";
import { richTextMaxLength } from "../../shell/richtext/richText";
import { colorClass, colorLabel, colorVars } from "../../state/colors";
import type { ColorValue } from "../../state/types";
import { FormRow } from "./FormRow";
import type { ItemFieldProps } from "./itemForm";

export function NotesField({ form, edit, readOnly }: ItemFieldProps) {
  return (
    <>
      <h3 className="field-label">Poznámka</h3>
      <RichTextEditor
        value={form.notes}
        onChange={(notes) => edit({ notes })}
        placeholder="Značka, kde to leží, pro koho to je… Tučně, odrážky i barvy zvládne."
        maxLength={richTextMaxLength}
        readOnly={readOnly}
        rows={3}
      />
    </>
  );
}

interface ColorRowProps {
  color: ColorValue | null;
  /** The label for a colour outside the palette. */
  otherLabel?: string;
  onPress?: () => void;
  onClear?: () => void;
}

export function ColorRow({ color, otherLabel, onPress, onClear }: ColorRowProps) {
  const label = colorLabel(color, otherLabel);
  return (
    <FormRow
      icon={
        <i
          className={color === null ? "swatch" : `swatch ${colorClass(color)}`}
          style={color === null ? undefined : colorVars(color)}
        />
      }
      label={label}
      ariaLabel={`Barva: ${label}`}
      onPress={onPress}
      clear={color !== null && onClear && { label: "Odebrat barvu", run: onClear }}
    />
  );
}

/** `unnamed` replaces the name in the label while the name is empty. */
export function RatingField({
  form,
  edit,
  readOnly,
  unnamed,
}: ItemFieldProps & { unnamed: string }) {
  return (
    <div className="inline-field">
      <span>Hodnocení</span>
      <StarRating
        value={form.rating}
        onChange={(rating) => edit({ rating })}
        readOnly={readOnly}
        ariaLabel={`Hodnocení ${form.name || unnamed}`}
      />
    </div>
  );
}
