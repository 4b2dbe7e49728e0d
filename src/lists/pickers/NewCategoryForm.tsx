import { useState } from "react";
import { CategoryIcon } from "../../catalogue/CategoryIcon";
import { ListIconPicker } from "../../catalogue/ListIconPicker";
import "./NewCategoryForm.css";

interface NewCategoryFormProps {
  /** Null when the icon is to be chosen automatically. */
  emoji: string | null;
  iconLabel: string;
  iconTitle: string;
  onPickEmoji: (emoji: string) => void;
  onCreate: (name: string) => void;
}

/** The row for creating a category, shown above the existing ones. */
export function NewCategoryForm({
  emoji,
  iconLabel,
  iconTitle,
  onPickEmoji,
  onCreate,
}: NewCategoryFormProps) {
  const [typed, setTyped] = useState("");
  const [pickingIcon, setPickingIcon] = useState(false);
  const name = typed.trim();
  return (
    <>
      <form
        className="new-category"
        onSubmit={(event) => {
          event.preventDefault();
          onCreate(name);
        }}
      >
        <button
          type="button"
          className="icon-btn icon-btn--soft"
          aria-label={iconLabel}
          title={iconTitle}
          onClick={() => setPickingIcon(true)}
        >
          {emoji ? <CategoryIcon category={{ emoji }} /> : "✨"}
        </button>
        <input
          className="field"
          placeholder="Název nové kategorie…"
          aria-label="Název nové kategorie"
          maxLength={40}
          autoComplete="off"
          enterKeyHint="done"
          value={typed}
          onChange={({ target }) => setTyped(target.value)}
        />
        <button type="submit" className="btn btn--primary" disabled={!name}>
          Přidat
        </button>
      </form>
      {pickingIcon && (
        <ListIconPicker
          title="Vyber ikonu kategorie"
          value={emoji}
          onCancel={() => setPickingIcon(false)}
          onPick={(picked) => {
            onPickEmoji(picked);
            setPickingIcon(false);
          }}
        />
      )}
    </>
  );
}
