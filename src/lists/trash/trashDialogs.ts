import { askToConfirm } from "../../shell/askToConfirm";
import type { ShoppingList } from "../../state/types";

// Confirm dialogs of the trash on the phone and the classic desktop.

export function confirmPurge({ name }: ShoppingList): Promise<boolean> {
  return askToConfirm({
    title: "Smazat nadobro",
    text: `${name ? `„${name}"` : "Tenhle košík"} smazat nadobro? Vrátit už ho nepůjde.`,
    deletes: true,
  });
}

export function confirmEmptying(): Promise<boolean> {
  return askToConfirm({
    title: "Vysypat koš",
    text: "Vysypat koš? Košíky v něm se smažou nadobro a vrátit už je nepůjde.",
    deletes: true,
  });
}
