import { FolderPlusIcon, PlusIcon } from "../../shell/icons";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { ViewTools, type ViewToolsProps } from "./ViewTools";

/** The section title of the lists, with the layout switch and the add buttons. */
export function ListTools(props: ViewToolsProps) {
  const { navigate } = useNavigation();
  return (
    <div className="section-title">
      <h2>Moje seznamy</h2>
      <ViewTools {...props}>
        <button
          type="button"
          className="icon-btn"
          aria-label="Nová složka"
          onClick={() => navigate("folderNew")}
        >
          <FolderPlusIcon />
        </button>
        <button
          type="button"
          className="icon-btn"
          aria-label="Nový košík"
          onClick={() => navigate("newList")}
        >
          <PlusIcon />
        </button>
      </ViewTools>
    </div>
  );
}
