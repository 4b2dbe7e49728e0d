import type { SubmitEvent } from "react";
import "./QuickAddBar.css";
import { useQuickAdd } from "../useQuickAdd";

interface QuickAddBarProps {
  listId: string;
  /** The item that gets the new ones as its sub-items. */
  parentId?: string | null;
}

/** One line above the items: Enter turns what is typed there into items. */
export function QuickAddBar({ listId, parentId }: QuickAddBarProps) {
  const { add, pending } = useQuickAdd(listId, parentId);

  const submit = (event: SubmitEvent<HTMLFormElement>) => {
    event.preventDefault();
    const form = event.currentTarget;
    const text = String(new FormData(form).get("name")).trim();
    if (text && add(text).ok) form.reset();
  };

  return (
    <form className="quick-add" onSubmit={submit}>
      <input
        name="name"
        className="field"
        placeholder="Rychlé přidání — napište položku a stiskněte Enter"
        aria-label="Název nové položky"
        autoComplete="off"
        enterKeyHint="done"
      />
      {pending > 0 && (
        <span className="quick-add__robot" role="img" aria-label="AI zpracovává položku">
          🤖
        </span>
      )}
    </form>
  );
}
