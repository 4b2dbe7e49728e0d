import { ChevronDownIcon } from "../../shell/icons";
import "../rows/rowGroups.css";

interface GroupToggleProps {
  emoji: string;
  name: string;
  count: number;
  open: boolean;
  onToggle: () => void;
}

/** The heading button that collapses a group of cards. */
export function GroupToggle({ emoji, name, count, open, onToggle }: GroupToggleProps) {
  return (
    <button type="button" className="group-toggle" aria-expanded={open} onClick={onToggle}>
      <span className="emoji" aria-hidden>
        {emoji}
      </span>
      <span className="group-name">{name}</span> <span className="count">{count}</span>{" "}
      <ChevronDownIcon />
    </button>
  );
}
