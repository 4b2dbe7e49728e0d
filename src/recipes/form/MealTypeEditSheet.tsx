/*
 * Collects the name and icon of a new meal type and hands them to the parent. The draft lives in
 * this component's state and is lost when the sheet unmounts. The picture and the text are held
 * separately, so switching between the modes loses neither, but just the one of the current mode
 * is previewed and saved. Storing the type is left to onSave.
 */
import { useState } from "react";
import { CategoryIcon } from "../../catalogue/CategoryIcon";
import { FormFooter } from "../../shell/sheets/FormFooter";
import "../../catalogue/ListIconPicker.css";
import { Picture } from "../../catalogue/Picture";
import { iconRegistryNames } from "../../catalogue/pictureNames";
import { Segmented } from "../../shell/controls/rowControls";
import { OverlaySheet } from "../../shell/sheets/OverlaySheet";
import { defaultMealPicture, type NewMealType } from "../mealTypes";
import "./MealTypeEditSheet.css";

/**
 * The values must match the two states of `mode`; `as const` keeps them as literal types.
 */
const iconModes = [
  { value: "image", label: "🖼️ Obrázek" },
  { value: "text", label: "✏️ Text" },
] as const;

interface MealTypeEditSheetProps {
  /** The parent unmounts the sheet after either callback. */
  onCancel: () => void;
  /**
   * Called with a trimmed, non-empty label and an icon in which either iconName or emoji is null.
   */
  onSave: (type: NewMealType) => void;
}

export function MealTypeEditSheet({ onCancel, onSave }: MealTypeEditSheetProps) {
  const [name, setName] = useState("");
  const [mode, setMode] = useState<"image" | "text">("image");
  // A picture is chosen from the start, so a name is enough to save.
  const [iconName, setIconName] = useState(defaultMealPicture);
  // The field's limit of 8 counts UTF-16 units, not visible characters: "🍽️" alone takes three.
  const [text, setText] = useState("");
  const label = name.trim();
  // In text mode " BBQ " becomes "BBQ", and blank text falls back to the plate. The same object
  // feeds the preview and the save, so the two agree.
  const icon =
    mode === "image" ? { iconName, emoji: null } : { iconName: null, emoji: text.trim() || "🍽️" };

  return (
    <OverlaySheet
      title="Nový typ jídla"
      subtitle="Název a ikona — podle nich pak filtruješ recepty"
      onClose={onCancel}
    >
      <form
        className="meal-type-form"
        onSubmit={(event) => {
          event.preventDefault();
          // Checked here as well as on the button, so that a blank name isn't saved whichever way
          // the form is submitted.
          if (label) onSave({ label, ...icon });
        }}
      >
        <div className="meal-type-form__name">
          <span className="meal-type-form__preview" aria-hidden>
            <CategoryIcon category={icon} className="" />
          </span>
          <input
            className="field"
            placeholder="např. Brunch, Sváteční…"
            aria-label="Název typu jídla"
            maxLength={40}
            autoComplete="off"
            data-autofocus
            value={name}
            onChange={({ target }) => setName(target.value)}
          />
        </div>
        <Segmented label="Ikona" options={iconModes} value={mode} onChange={setMode} />
        {mode === "image" ? (
          <div className="icon-picker__icons">
            {iconRegistryNames.map((picture) => (
              <button
                key={picture}
                type="button"
                aria-label={picture}
                aria-pressed={picture === iconName}
                onClick={() => setIconName(picture)}
              >
                <Picture name={picture} className="" />
              </button>
            ))}
          </div>
        ) : (
          <input
            className="field"
            placeholder="Emoji nebo text (např. 🍽️)"
            aria-label="Emoji nebo text"
            maxLength={8}
            autoComplete="off"
            value={text}
            onChange={({ target }) => setText(target.value)}
          />
        )}
        <FormFooter submitLabel="Přidat" submitDisabled={!label} onCancel={onCancel} />
      </form>
    </OverlaySheet>
  );
}
