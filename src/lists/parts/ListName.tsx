import { LockIcon } from "../../shell/icons";
import type { ShoppingList } from "../../state/types";
import "./ListName.css";

/** A list's name on a card, with a lock behind it. */
export function ListName({ list }: { list: ShoppingList }) {
  if (!list.locked) return list.name;
  return (
    <span className="locked-name">
      <LockIcon />
      {list.name}
    </span>
  );
}
