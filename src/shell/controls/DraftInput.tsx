import { type ComponentProps, useEffect, useEffectEvent, useState } from "react";

interface DraftInputProps extends Omit<ComponentProps<"input">, "onChange" | "onBlur"> {
  value: string;
  /** Gets the typed text once the field is left, by Enter, or with the whole page. */
  onCommit: (text: string) => void;
}

/** A field whose text counts only when it is left. */
export function DraftInput({ value, onCommit, ...attributes }: DraftInputProps) {
  const [draft, setDraft] = useState<string>();

  const commit = useEffectEvent(() => {
    if (draft === undefined) return;
    setDraft(undefined);
    onCommit(draft);
  });
  // A field that is taken away with the focus in it hears of no blur.
  useEffect(() => () => commit(), []);

  return (
    <input
      {...attributes}
      value={draft ?? value}
      onChange={(event) => setDraft(event.target.value)}
      onBlur={() => commit()}
      onKeyDown={(event) => {
        if (event.key === "Enter") event.currentTarget.blur();
      }}
    />
  );
}
