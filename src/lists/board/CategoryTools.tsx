import { memo } from "react";
import { InlineActions } from "../../shell/controls/InlineActions";
import { PencilIcon, PlusIcon, TrashIcon } from "../../shell/icons";

interface CategoryToolsProps {
  groupKey: string;
  name: string;
  onEdit: (key: string) => void;
  onAdd: (key: string) => void;
  onRemove: (key: string, name: string) => void;
}

/** The action tray of a category heading. */
export const CategoryTools = memo(function CategoryTools(props: CategoryToolsProps) {
  const { groupKey, name, onEdit, onAdd, onRemove } = props;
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
  return <InlineActions actions={actions} />;
});
