import { Plus } from "lucide-react";
import { type KeyboardEvent, useEffect, useEffectEvent, useRef, useState } from "react";
import { SpinnerIcon } from "../../shell/controls/SpinnerIcon";
import { IconButton } from "../../shell/ds/buttons";
import { CheckButton } from "../../shell/ds/CheckButton";
import "../../shell/ds/rows.css";
import { countDoneItems } from "../../state/listModel/listTotals";
import type { ListItem } from "../../state/types";
import { listOperations } from "../listOperations";
import { usePendingLines, useQuickAdd } from "../useQuickAdd";
import "./SubItemsPanel.css";

interface SubItemsPanelProps {
  listId: string;
  itemId: string;
  subs: readonly ListItem[];
  locked: boolean;
  onOpen: (itemId: string) => void;
}

/** An item's sub-items, with a row for adding more. */
export function SubItemsPanel({ listId, itemId, subs, locked, onOpen }: SubItemsPanelProps) {
  const [isAdding, setAdding] = useState(false);
  const addButton = useRef<HTMLButtonElement>(null);
  const pendingLines = usePendingLines(listId, itemId);
  const stopAdding = () => {
    addButton.current?.focus();
    setAdding(false);
  };
  return (
    <section className="sub-items" aria-label="Podpoložky">
      <header className="sub-items__head">
        <span>
          Podpoložky{" "}
          {subs.length > 0 && (
            <span className="ds-muted">
              {countDoneItems(subs)}/{subs.length}
            </span>
          )}
        </span>
        {!locked && (
          <IconButton
            ref={addButton}
            icon={<Plus />}
            label="Přidat podpoložku"
            onClick={() => setAdding(true)}
          />
        )}
      </header>
      <div className="ds-rows">
        {subs.map(({ id, name, checked = false }) => (
          <div key={id} className={checked ? "ds-row ds-row--done" : "ds-row"}>
            <CheckButton
              done={checked}
              label={`Koupeno: ${name}`}
              onClick={() => listOperations.toggleItem(listId, id)}
            />
            <button type="button" className="ds-row__name" onClick={() => onOpen(id)}>
              {name}
            </button>
          </div>
        ))}
        {pendingLines.map(({ id, text }) => (
          <div key={id} className="ds-row sub-items__pending">
            {text}
          </div>
        ))}
        {isAdding && !locked && (
          <AddRow
            listId={listId}
            itemId={itemId}
            position={subs.length + pendingLines.length}
            onLeave={() => setAdding(false)}
            onEscape={stopAdding}
          />
        )}
      </div>
    </section>
  );
}

interface AddRowProps {
  listId: string;
  itemId: string;
  /** The number of rows above this one. */
  position: number;
  onLeave: () => void;
  onEscape: () => void;
}

function AddRow({ listId, itemId, position, onLeave, onEscape }: AddRowProps) {
  const { add, pending } = useQuickAdd(listId, itemId);
  const field = useRef<HTMLInputElement>(null);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each new item pushes the row down
  useEffect(() => {
    field.current?.scrollIntoView({ block: "nearest" });
  }, [position]);

  const hideRow = useEffectEvent(onEscape);
  useEffect(() => {
    field.current?.focus();
    // Captured on the window, because the dialog handles Escape on the document.
    const hide = (event: globalThis.KeyboardEvent) => {
      if (event.key !== "Escape" || event.target !== field.current) return;
      event.stopPropagation();
      hideRow();
    };
    window.addEventListener("keydown", hide, { capture: true });
    return () => window.removeEventListener("keydown", hide, { capture: true });
  }, []);

  const addByEnter = (event: KeyboardEvent<HTMLInputElement>) => {
    if (event.key !== "Enter" || event.ctrlKey || event.metaKey) return;
    if (event.nativeEvent.isComposing) return;
    // Don't submit the surrounding form.
    event.preventDefault();
    const text = event.currentTarget.value.trim();
    if (text && add(text).ok) event.currentTarget.value = "";
  };

  return (
    <div className="ds-row sub-items__add">
      {pending > 0 ? <SpinnerIcon /> : <Plus />}
      <input
        ref={field}
        placeholder="Nová podpoložka…"
        aria-label="Nová podpoložka"
        autoComplete="off"
        onKeyDown={addByEnter}
        onBlur={(event) => event.currentTarget.value.trim() || onLeave()}
      />
    </div>
  );
}
