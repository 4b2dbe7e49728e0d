import {
  type ChangeEvent,
  type ComponentProps,
  type KeyboardEvent,
  useEffect,
  useEffectEvent,
  useState,
} from "react";
import { flushSync } from "react-dom";

interface DraftProps {
  value: string;
  /** Gets the typed text once the field is left, by Enter, or with the whole page. */
  onCommit: (text: string) => void;
}

type Attributes<Field extends "input" | "textarea"> = Omit<
  ComponentProps<Field>,
  "value" | "onChange" | "onBlur" | "onKeyDown"
>;

type Field = HTMLInputElement | HTMLTextAreaElement;

/** Holds what is being typed until the field is left. */
function useDraft({ value, onCommit }: DraftProps) {
  const [draft, setDraft] = useState<string>();

  const commit = useEffectEvent(() => {
    if (draft === undefined) return;
    setDraft(undefined);
    onCommit(draft);
  });
  // A field that is taken away with the focus in it, or with the whole window, hears of no blur.
  useEffect(() => {
    const keep = () => commit();
    // Before the waiting changes are stored.
    addEventListener("pagehide", keep, true);
    return () => {
      removeEventListener("pagehide", keep, true);
      keep();
    };
  }, []);

  const field = {
    value: draft ?? value,
    onChange: (event: ChangeEvent<Field>) => setDraft(event.target.value),
    onBlur: () => commit(),
  };
  const leaveByKey = (event: KeyboardEvent<Field>) => {
    if (event.key !== "Escape" && event.key !== "Enter") return;
    event.preventDefault();
    if (event.key === "Escape") flushSync(() => setDraft(undefined));
    event.currentTarget.blur();
  };
  return { field, leaveByKey };
}

/** A field whose text counts only when it is left. Escape takes back what was typed. */
export function DraftInput({ value, onCommit, ...attributes }: DraftProps & Attributes<"input">) {
  const { field, leaveByKey } = useDraft({ value, onCommit });
  return <input {...attributes} {...field} onKeyDown={leaveByKey} />;
}

interface DraftTextAreaProps extends DraftProps, Attributes<"textarea"> {
  /** One text that may need several lines: Enter leaves it, as it does an input. */
  leavesByEnter?: boolean;
}

/** The same with room for several lines. */
export function DraftTextArea(props: DraftTextAreaProps) {
  const { value, onCommit, leavesByEnter = false, ...attributes } = props;
  const { field, leaveByKey } = useDraft({ value, onCommit });
  return <textarea {...attributes} {...field} onKeyDown={leavesByEnter ? leaveByKey : undefined} />;
}
