import type { Ref } from "react";
import type { ItemFieldProps } from "./itemForm";

interface NameFieldProps extends ItemFieldProps {
  ref: Ref<HTMLInputElement>;
  autoFocus: boolean;
}

export function NameField({ ref, form, edit, readOnly, autoFocus }: NameFieldProps) {
  return (
    <input
      ref={ref}
      className="field item-name-field"
      placeholder="Název položky"
      aria-label="Název položky"
      autoComplete="off"
      autoCorrect="off"
      spellCheck={false}
      enterKeyHint="done"
      data-autofocus={autoFocus ? "" : undefined}
      readOnly={readOnly}
      value={form.name}
      onChange={({ target }) => edit({ name: target.value })}
    />
  );
}
