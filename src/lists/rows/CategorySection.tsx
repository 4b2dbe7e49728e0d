import { useDroppable } from "@dnd-kit/core";
import { memo, type ReactNode } from "react";
import { CategoryIcon } from "../../catalogue/CategoryIcon";
import { InlineActions } from "../../shell/controls/InlineActions";
import { ChevronDownIcon, PencilIcon, PlusIcon, TrashIcon } from "../../shell/icons";
import type { ItemCategory } from "../../state/types";
import { groupData } from "./rowUnderDrag";

interface CategoryHeadProps {
  /** The key by which the items name their category. */
  groupKey: string;
  category: ItemCategory | undefined;
  count: number;
  open: boolean;
  onFold: (key: string, folded: boolean) => void;
  /** A preview only shows that there is something to do. */
  tools: "all" | "preview" | "none";
  onEdit: (key: string) => void;
  onAdd: (key: string) => void;
  onRemove: (key: string, name: string) => void;
}

interface CategorySectionProps extends CategoryHeadProps {
  children: ReactNode;
}

/** One category of a list under its name. Without items it offers to add one. */
export function CategorySection({ children, ...head }: CategorySectionProps) {
  const { groupKey, category, count, open, tools, onAdd } = head;
  const { setNodeRef } = useDroppable({ id: groupKey, data: groupData });
  return (
    <section ref={setNodeRef} className="group" aria-label={category?.name ?? ""}>
      <CategoryHead {...head} />
      <div className="group-rows" inert={!open}>
        <div>
          {count > 0 && children}
          {!count && tools !== "all" && <p className="drop-hint">Přetáhni sem položku</p>}
          {!count && tools === "all" && (
            <button type="button" className="drop-hint" onClick={() => onAdd(groupKey)}>
              Přetáhni sem položku · klepni pro přidání
            </button>
          )}
        </div>
      </div>
    </section>
  );
}

const CategoryHead = memo(function CategoryHead(props: CategoryHeadProps) {
  const { groupKey, category, count, open, onFold, tools, onEdit, onAdd, onRemove } = props;
  const name = category?.name ?? "";
  const actions = [
    {
      key: "edit",
      label: `Upravit kategorii ${name}`,
      icon: <PencilIcon size={15} />,
      onClick: () => onEdit(groupKey),
    },
    {
      key: "add",
      label: `Přidat položku do ${name}`,
      icon: <PlusIcon />,
      onClick: () => onAdd(groupKey),
    },
    {
      key: "remove",
      label: `Odebrat kategorii ${name} ze seznamu`,
      icon: <TrashIcon size={15} />,
      onClick: () => onRemove(groupKey, name),
    },
  ];
  return (
    <div className="group-head">
      <button
        type="button"
        className="group-toggle"
        aria-expanded={open}
        onClick={() => onFold(groupKey, open)}
      >
        <CategoryIcon category={category} />
        <span className="group-name">{name}</span>
        <span className="count">{count}</span>
        <ChevronDownIcon />
      </button>
      {tools === "all" && <InlineActions actions={actions} />}
      {tools === "preview" && <InlineActions actions={[]} disabled />}
    </div>
  );
});
