import { CategoryIcon } from "../catalogue/CategoryIcon";
import type { MealType } from "../state/types";

interface MealPillProps {
  type: MealType;
  active: boolean;
  onChoose: (key: string) => void;
}

export function MealPill({ type, active, onChoose }: MealPillProps) {
  const { key, label, iconName, emoji } = type;
  return (
    <button type="button" className="pill" aria-pressed={active} onClick={() => onChoose(key)}>
      {(iconName || emoji) && (
        <CategoryIcon category={{ iconName, emoji }} className={iconName ? "emoji" : ""} />
      )}
      {label}
    </button>
  );
}
