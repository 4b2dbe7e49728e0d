import type { ReactNode } from "react";
import { FolderPlusIcon, GridIcon, PlusIcon, RowsIcon } from "../../shell/icons";
import { useNavigation } from "../../shell/navigation/useNavigation";
import "./viewTools.css";

interface ListToolsProps {
  inRows: boolean;
  onInRows: (inRows: boolean) => void;
}

/** The title of the lists with the ways to show them and to add one. */
export function ListTools({ inRows, onInRows }: ListToolsProps) {
  const { navigate } = useNavigation();
  const tool = (label: string, icon: ReactNode, onClick: () => void, chosen?: boolean) => (
    <button
      type="button"
      className={chosen ? "icon-btn is-active" : "icon-btn"}
      aria-label={label}
      aria-pressed={chosen}
      onClick={onClick}
    >
      {icon}
    </button>
  );
  return (
    <div className="section-title">
      <h2>Moje seznamy</h2>
      <div className="view-tools">
        {tool("Mřížka", <GridIcon />, () => onInRows(false), !inRows)}
        {tool("Seznam", <RowsIcon />, () => onInRows(true), inRows)}
        {tool("Nová složka", <FolderPlusIcon />, () => navigate("folderNew"))}
        {tool("Nový košík", <PlusIcon />, () => navigate("newList"))}
      </div>
    </div>
  );
}
