import { useState } from "react";
import type { SharePreviewView } from "../../src/lists/parts/ListPreview";
import { showToast } from "../../src/state/toast";
import type { ShoppingList } from "../../src/state/types";

const shared: ShoppingList = {
  id: "shared",
  name: "Víkend",
  isShared: true,
  items: [{ id: "i", name: "Mléko" }],
};

/** A list as its server would hand it to a guest. */
export function useSharedList(token: string): SharePreviewView {
  const [list, setList] = useState({ ...shared, locked: token.startsWith("locked") });
  return {
    list,
    owner: { userId: "u", name: "Petr Dvořák" },
    onToggleItem: ({ id }) =>
      setList({
        ...list,
        items: list.items.map((item) =>
          item.id === id ? { ...item, checked: !item.checked } : item,
        ),
      }),
    onAddItem: (name, onAdded) => {
      setList({ ...list, items: [...list.items, { id: name, name }] });
      onAdded?.();
    },
    onUser: () => showToast("Přihlášení"),
  };
}
