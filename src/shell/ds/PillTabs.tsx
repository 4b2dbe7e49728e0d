import { motion } from "motion/react";
import { useId } from "react";
import { selectByArrowKeys } from "../controls/selectByArrowKeys";
import { pillSpring } from "./animation";
import "./base";
import "./PillTabs.css";

interface PillTabsProps<Id extends string> {
  tabs: { id: Id; label: string; count?: number }[];
  value: Id;
  onChange: (id: Id) => void;
  /** Prefix of each tab's test id. */
  prefix: string;
}

export function PillTabs<Id extends string>({ tabs, value, onChange, prefix }: PillTabsProps<Id>) {
  const pill = useId();
  return (
    <div role="tablist" className="ds-tabs" onKeyDown={selectByArrowKeys}>
      {tabs.map(({ id, label, count }) => (
        <button
          key={id}
          type="button"
          role="tab"
          className="ds-tab"
          tabIndex={id === value ? 0 : -1}
          aria-selected={id === value}
          data-testid={`${prefix}-tab-${id}`}
          onClick={() => onChange(id)}
        >
          {id === value && (
            <motion.span className="ds-tab__pill" layoutId={pill} transition={pillSpring} />
          )}
          {label}
          {count !== undefined && <span className="ds-tab__count">{count}</span>}
        </button>
      ))}
    </div>
  );
}
