import { askToChoose } from "../../shell/askToChoose";
import type { ShoppingList } from "../../state/types";
import { displayName } from "./findSpokenList";

/** Asks which list was meant. Null when the user cancels or there is none to offer. */
export async function chooseListDialog(
  lists: readonly ShoppingList[],
  title: string,
): Promise<ShoppingList | null> {
  if (!lists.length) return null;
  return askToChoose(
    { title, text: "Řekni příště přesnější název, nebo vyber tady." },
    lists.map((list) => ({ value: list, label: displayName(list) })),
  );
}
