import { useDroppable } from "@dnd-kit/core";
import type { ReactNode } from "react";
import { CategoryIcon } from "../../catalogue/CategoryIcon";
import { InlineActions } from "../../shell/controls/InlineActions";
import { ChevronDownIcon, PencilIcon, PlusIcon, TrashIcon } from "../../shell/icons";
import type { ItemCategory } from "../../state/types";
import { groupData } from "./rowUnderDrag";

interface CategorySectionProps {
  /** The key by which the items name their category. */
  groupKey: string;
  category: ItemCategory | undefined;
  count: number;
  open: boolean;
  onToggle: () => void;
  /** A preview only shows that there is something to do. */
  tools: "all" | "preview" | "none";
  onEdit: (key: string) => void;
  onAdd: (key: string) => void;
  onRemove: (key: string, name: string) => void;
  children: ReactNode;
}

/** One category of a list under its name. Without items it offers to add one. */
export function CategorySection(props: CategorySectionProps) {
  const { groupKey, category, count, open, onToggle, tools, children } = props;
  const { setNodeRef } = useDroppable({ id: groupKey, data: groupData });
  const name = category?.name ?? "";
  const actions = [
    {
      key: "edit",
      label: `Upravit kategorii ${name}`,
      icon: <PencilIcon size={15} />,
      onClick: () => props.onEdit(groupKey),
    },
    {
      key: "add",
      label: `Přidat položku do ${name}`,
      icon: <PlusIcon />,
      onClick: () => props.onAdd(groupKey),
    },
    {
      key: "remove",
      label: `Odebrat kategorii ${name} ze seznamu`,
      icon: <TrashIcon size={15} />,
      onClick: () => props.onRemove(groupKey, name),
    },
  ];
  return (
    <section ref={setNodeRef} className="group" aria-label={name}>
      <div className="group-head">
        <button type="button" className="group-toggle" aria-expanded={open} onClick={onToggle}>
          <CategoryIcon category={category} />
          <span className="group-name">{name}</span>
          <span className="count">{count}</span>
          <ChevronDownIcon />
        </button>
        {tools === "all" && <InlineActions actions={actions} />}
        {tools === "preview" && <InlineActions actions={[]} disabled />}
      </div>
      <div className="group-rows" inert={!open}>
        <div>
          {count > 0 && children}
          {!count && tools !== "all" && <p className="drop-hint">Přetáhni sem položku</p>}
          {!count && tools === "all" && (
            <button type="button" className="drop-hint" onClick={() => props.onAdd(groupKey)}>
              Přetáhni sem položku · klepni pro přidání
            </button>
          )}
        </div>
      </div>
    </section>
  );
}
