import { ChevronDown, ChevronUp } from "lucide-react";
import type { ReactNode } from "react";
import { IconButton } from "../../shell/ds/buttons";
import type { FoundItem } from "./useItemDetail";

interface SiblingStepsProps extends Pick<FoundItem, "siblings" | "index"> {
  onOpen: (itemId: string) => void;
}

/** From one item of a level to the next. */
export function SiblingSteps({ siblings, index, onOpen }: SiblingStepsProps) {
  if (siblings.length < 2 || index < 0) return null;
  const step = (label: string, icon: ReactNode, to: number) => {
    const target = siblings[to];
    return (
      <IconButton
        icon={icon}
        label={label}
        disabled={!target}
        onClick={() => target && onOpen(target.id)}
      />
    );
  };
  return (
    <>
      <span className="ds-muted ds-number">
        {index + 1} / {siblings.length}
      </span>
      {step("Předchozí položka", <ChevronUp />, index - 1)}
      {step("Další položka", <ChevronDown />, index + 1)}
    </>
  );
}
