import type { Ref } from "react";
import type { ItemFieldProps } from "./itemForm";

interface NameFieldProps extends ItemFieldProps {
  ref: Ref<HTMLInputElement>;
  autoFocus: boolean;
  /** Shows the "required" error. */
  isMissing: boolean;
}

export function NameField({ ref, form, edit, readOnly, autoFocus, isMissing }: NameFieldProps) {
  return (
    <>
      <input
        ref={ref}
        className={isMissing ? "field item-name-field is-wrong" : "field item-name-field"}
        aria-invalid={isMissing}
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
      {isMissing && (
        <p className="field-error" role="alert">
          Název je povinný.
        </p>
      )}
    </>
  );
}
