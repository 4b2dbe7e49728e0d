/*
 * Reads and changes the app's state through one atom, so an added list appears on the page by the
 * same state that other pages use.
 */
import { useAtom } from "jotai";
import { appStateAtom } from "../../../../src/state/appState";
import { newClientId } from "../../../../src/state/ids";
import { RigPage } from "../../RigPage";

/** Shows the stored lists and adds one, for tests of what the device keeps. */
export default function FavoritesPage() {
  const [{ lists }, change] = useAtom(appStateAtom);
  const add = () =>
    change((state) => {
      // The name counts the lists in the state passed to the updater, so with two lists the next
      // is "Nový 3".
      const name = `Nový ${state.lists.length + 1}`;
      return { ...state, lists: [...state.lists, { id: newClientId(), name, items: [] }] };
    });
  return (
    <RigPage title="Uložené seznamy">
      <button type="button" onClick={add}>
        Přidat
      </button>
      <ul>
        {lists.map((list) => (
          <li key={list.id}>{list.name}</li>
        ))}
      </ul>
    </RigPage>
  );
}
