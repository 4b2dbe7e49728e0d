import { ChevronDown, ChevronUp } from "lucide-react";
import { type ReactNode, useEffect } from "react";
import { IconButton } from "../../shell/ds/buttons";
import type { FoundItem } from "./useItemDetail";

interface SiblingStepsProps extends Pick<FoundItem, "siblings" | "index"> {
  onOpen: (itemId: string) => void;
}

/** The label of the last pressed button, which gets the focus again on the next item's page. */
let pressed: string | undefined;

/** The item's position among its siblings, with previous and next buttons. */
export function SiblingSteps({ siblings, index, onOpen }: SiblingStepsProps) {
  useEffect(() => {
    pressed = undefined;
  }, []);
  if (siblings.length < 2 || index < 0) return null;
  // At either end the pressed button is disabled, so the other one takes the focus.
  const isAtEnd = index === 0 || index === siblings.length - 1;
  const step = (label: string, icon: ReactNode, to: number) => {
    const target = siblings[to];
    return (
      <IconButton
        icon={icon}
        label={label}
        disabled={!target}
        data-stepper
        autoFocus={label === pressed || (isAtEnd && pressed !== undefined)}
        onClick={() => {
          if (!target) return;
          pressed = label;
          onOpen(target.id);
        }}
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
