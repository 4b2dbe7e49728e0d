import { Picture } from "../../catalogue/Picture";
import { explorerSource } from "../../state/explorer";
import { defaultListEmoji, normalizeListEmoji } from "../../state/listConstants";
import type { ShoppingList } from "../../state/types";
import { CompassPicture } from "./CompassPicture";
import "./ListIcon.css";

interface ListIconProps {
  list?: Partial<Pick<ShoppingList, "emoji" | "source">> | null;
  /** Overrides the list's emoji, for example in a form. */
  emoji?: string | null;
}

export function ListIcon({ list, emoji }: ListIconProps) {
  if (list?.source === explorerSource) return <CompassPicture className="cart-compass" />;
  const shown = normalizeListEmoji(emoji || list?.emoji);
  if (shown === defaultListEmoji) return <Picture name="basket" className="cart-basket" />;
  return shown;
}
