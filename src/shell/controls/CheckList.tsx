import { Check } from "lucide-react";
import { useId } from "react";
import "./CheckList.css";

interface CheckListProps<Value> {
  /** The accessible name. */
  label: string;
  options: readonly { value: Value; label: string }[];
  isChosen: (value: Value) => boolean;
  onChoose: (value: Value) => void;
  /** Checkboxes instead of radio buttons; `onChoose` then means "toggle". */
  multiple?: boolean;
}

/** Rows with a check mark at the chosen ones. */
export function CheckList<Value extends string | number>(props: CheckListProps<Value>) {
  const { label, options, isChosen, onChoose, multiple = false } = props;
  const name = useId();
  const group = { role: multiple ? "group" : "radiogroup", "aria-label": label };
  return (
    <div className="pane row-group check-list" {...group}>
      {options.map((option) => (
        <label key={option.value} className="set-row set-head check-list__row">
          <input
            type={multiple ? "checkbox" : "radio"}
            name={name}
            checked={isChosen(option.value)}
            onChange={() => onChoose(option.value)}
          />
          <span className="set-text set-label">{option.label}</span>
          {isChosen(option.value) && <Check />}
        </label>
      ))}
    </div>
  );
}
