import { ChevronDown, Pencil, Trash } from "lucide-react";
import { useState } from "react";
import { AnimatedRow, AnimatePresence, Collapse } from "../../../src/shell/ds/animation";
import { IconButton } from "../../../src/shell/ds/buttons";
import { CheckButton } from "../../../src/shell/ds/CheckButton";
import "../../../src/shell/ds/rows.css";
import type { Pieces } from "../pieces";

const goods = [
  { name: "Rajčata cherry", amount: "500 g", done: false },
  { name: "Polotučné mléko, nejlépe farmářské ve vratné lahvi", amount: "4 l", done: false },
  { name: "Okurka salátová", amount: "2 ks", done: false },
  { name: "Cibule", amount: "1 kg", done: true },
];

function LiveRows() {
  const [open, setOpen] = useState(true);
  const [items, setItems] = useState(goods);
  const tick = (name: string) =>
    setItems(
      items
        .map((item) => (item.name === name ? { ...item, done: !item.done } : item))
        .sort((a, b) => Number(a.done) - Number(b.done)),
    );
  return (
    <>
      <IconButton icon={<ChevronDown />} label="Zelenina" onClick={() => setOpen(!open)} />
      <Collapse open={open}>
        <div className="ds-rows">
          <AnimatePresence initial={false}>
            {items.map(({ name, amount, done }) => (
              <AnimatedRow key={name} className={done ? "ds-row ds-row--done" : "ds-row"}>
                <CheckButton done={done} onClick={() => tick(name)} label="Koupeno" />
                <span className="ds-row__name">{name}</span>
                <span className="ds-row__actions">
                  <IconButton icon={<Pencil />} label="Upravit" />
                  <IconButton
                    icon={<Trash />}
                    label="Smazat"
                    onClick={() => setItems(items.filter((item) => item.name !== name))}
                  />
                </span>
                <span className="ds-muted">{amount}</span>
              </AnimatedRow>
            ))}
          </AnimatePresence>
        </div>
      </Collapse>
    </>
  );
}

export const pieces: Pieces = { Rows: LiveRows };
