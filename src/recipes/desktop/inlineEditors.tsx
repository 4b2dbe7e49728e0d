import { Maximize2, Pencil } from "lucide-react";
import { type MouseEvent, useLayoutEffect, useRef, useState } from "react";
import { IconButton } from "../../shell/ds/buttons";
import { changedEdits } from "../../shell/useEdits";
import type { RecipeIngredient, RecipeStep } from "../../state/types";
import "./inlineEditors.css";
import { useInlineEditKeys } from "./useInlineEditKeys";

/** A blur would close the open editor and move the button from under the pointer before its click. */
export const keepFocus = (event: MouseEvent) => event.preventDefault();

const focusAtEnd = (field: HTMLInputElement | HTMLTextAreaElement | null) => {
  field?.focus();
  field?.setSelectionRange(field.value.length, field.value.length);
};

export function RowEditButton({ label, onClick }: { label: string; onClick: () => void }) {
  return (
    <IconButton
      className="recipe-edit-button"
      icon={<Pencil />}
      label={label}
      data-edit-button
      onMouseDown={keepFocus}
      onClick={(event) => {
        event.stopPropagation();
        onClick();
      }}
    />
  );
}

interface IngredientInlineEditorProps {
  /** Absent for a new row. */
  row?: RecipeIngredient;
  qtyTitle?: string;
  /** Gets only what differs from the texts that the editor opened with. */
  onSave: (changed: { name?: string; qty?: string }, addNext: boolean) => void;
  onCancel: () => void;
  onMore?: () => void;
}

export function IngredientInlineEditor(props: IngredientInlineEditorProps) {
  const { row, qtyTitle, onSave, onCancel, onMore } = props;
  const [start] = useState({ name: row?.name ?? "", qty: row?.qty ?? "" });
  const [name, setName] = useState(start.name);
  const [qty, setQty] = useState(start.qty);
  const { leave, handlers } = useInlineEditKeys({
    isEmpty: !name.trim(),
    onSave: (addNext) => onSave(changedEdits(start, { name: name.trim(), qty }), addNext),
    onCancel,
  });
  return (
    <div className="ingredient-editor" {...handlers}>
      <input
        ref={focusAtEnd}
        placeholder="Název suroviny"
        aria-label="Název suroviny"
        maxLength={120}
        autoComplete="off"
        value={name}
        onChange={({ target }) => setName(target.value)}
      />
      <input
        className="ingredient-editor__qty"
        placeholder="Množství"
        aria-label="Množství"
        title={qtyTitle}
        maxLength={30}
        autoComplete="off"
        value={qty}
        onChange={({ target }) => setQty(target.value)}
      />
      {onMore && (
        <IconButton
          icon={<Maximize2 />}
          label="Všechna pole suroviny"
          title="Kategorie, poznámka a fotky"
          onMouseDown={keepFocus}
          onClick={() => {
            leave();
            onMore();
          }}
        />
      )}
    </div>
  );
}

interface StepInlineEditorProps {
  /** Absent for a new row. */
  row?: RecipeStep;
  /** Gets the text only when it differs from the one that the editor opened with. */
  onSave: (changed: { text?: string }, addNext: boolean) => void;
  onCancel: () => void;
}

export function StepInlineEditor({ row, onSave, onCancel }: StepInlineEditorProps) {
  const [start] = useState({ text: row?.text ?? "" });
  const [text, setText] = useState(start.text);
  const { handlers } = useInlineEditKeys({
    isEmpty: !text.trim(),
    onSave: (addNext) => onSave(changedEdits(start, { text: text.trim() }), addNext),
    onCancel,
  });

  const field = useRef<HTMLTextAreaElement>(null);
  useLayoutEffect(() => focusAtEnd(field.current), []);
  useLayoutEffect(() => {
    if (!field.current) return;
    field.current.style.height = "auto";
    field.current.style.height = `${field.current.scrollHeight}px`;
  });

  return (
    <textarea
      ref={field}
      className="step-editor"
      rows={1}
      placeholder="Popište krok…"
      aria-label="Postup kroku"
      value={text}
      onChange={({ target }) => setText(target.value)}
      {...handlers}
    />
  );
}
