import { f7 } from "framework7-react";
import { otherCategory } from "../../state/listModel/categoryLevels";
import { escapeHtml } from "../../utils/escapeHtml";

interface CategoryRemoval {
  key: string;
  name: string;
  count: number;
  onAnswer: (mode: "move" | "delete") => void;
}

/** Asks whether the items of a removed category are moved or deleted. */
export function askAboutCategory({ key, name, count, onAnswer }: CategoryRemoval): void {
  const move = { text: "Přesunout mimo kategorii", strong: true, onClick: () => onAnswer("move") };
  const isOther = key === otherCategory;
  const remove = {
    text: "Odstranit položky",
    color: "red",
    strong: isOther,
    onClick: () => onAnswer("delete"),
  };
  f7.dialog
    .create({
      // Framework7 takes the title and text as HTML.
      title: escapeHtml(`Odstranit „${name}"`),
      text: `V kategorii je ${count === 1 ? "1 položka" : `${count} položek`}. Co s nimi?`,
      verticalButtons: true,
      buttons: [...(isOther ? [] : [move]), remove, { text: "Zrušit" }],
      destroyOnClose: true,
    })
    .open();
}
