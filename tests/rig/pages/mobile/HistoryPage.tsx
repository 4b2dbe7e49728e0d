import { useLists } from "../../../../src/lists/useLists";
import { childItems } from "../../../../src/state/listModel/itemTree";
import { RigButton, RigPage } from "../../RigPage";

/** Shows the items of the active list and removes them, for tests of two tabs. */
export default function HistoryPage() {
  const { activeList, removeItem } = useLists();
  return (
    <RigPage title="Položky">
      <ul>
        {childItems(activeList?.items).map(({ id, name }) => (
          <li key={id}>
            {name}
            <RigButton onPress={() => removeItem(activeList?.id ?? "", id)}>Smazat</RigButton>
          </li>
        ))}
      </ul>
    </RigPage>
  );
}
