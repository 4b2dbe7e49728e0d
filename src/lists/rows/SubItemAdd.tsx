import { type SubmitEvent, useState } from "react";
import { PlusIcon } from "../../shell/icons";
import "./SubItemAdd.css";

interface SubItemAddProps {
  parentName: string;
  depth: number;
  onAdd: (text: string) => void;
  label?: string;
}

/** The last line under an open item; once tapped, one entry after another can be typed there. */
export function SubItemAdd({ parentName, depth, onAdd, label = "Podpoložka" }: SubItemAddProps) {
  const [text, setText] = useState<string | null>(null);
  const place = { "--depth": depth };

  if (text === null) {
    return (
      <button type="button" className="sub-add" style={place} onClick={() => setText("")}>
        <PlusIcon />
        {label}
      </button>
    );
  }

  const submit = (event: SubmitEvent) => {
    event.preventDefault();
    const entry = text.trim();
    if (entry) onAdd(entry);
    setText(entry ? "" : null);
  };
  const hint = `${label} do „${parentName}"`;
  return (
    <form className="sub-add" style={place} onSubmit={submit}>
      <input
        className="field"
        placeholder={hint}
        aria-label={hint}
        autoComplete="off"
        enterKeyHint="done"
        // biome-ignore lint/a11y/noAutofocus: the tap that opened the field is meant for typing
        autoFocus
        value={text}
        onChange={(event) => setText(event.target.value)}
        onBlur={() => !text.trim() && setText(null)}
        onKeyDown={(event) => {
          if (event.key !== "Escape") return;
          event.stopPropagation();
          setText(null);
        }}
      />
    </form>
  );
}
