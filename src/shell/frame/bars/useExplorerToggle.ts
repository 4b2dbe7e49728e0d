import { useAtomValue } from "jotai";
import { useExplorerStart } from "../../../explorer/useExplorerStart";
import { listOperations } from "../../../lists/listOperations";
import { appStore, currentState } from "../../../state/appState";
import { explorerAtom, explorerEmoji, explorerSource } from "../../../state/explorer";
import { showToast } from "../../../state/toast";
import { formatDate } from "../../../utils/czechFormats";
import { askToConfirm } from "../../askToConfirm";
import { useNavigation } from "../../navigation/useNavigation";

/** State and handler of the explorer's toggle button. */
export function useExplorerToggle() {
  const explorer = useAtomValue(explorerAtom);
  const { start, busy } = useExplorerStart();
  const { navigate } = useNavigation();

  const createList = () => {
    const added = listOperations.addList({
      name: `Objevitel ${formatDate(new Date())}`,
      emoji: explorerEmoji,
      source: explorerSource,
      styleByUser: true,
    });
    return added.ok ? added.id : undefined;
  };

  const openList = (id: string) => {
    listOperations.setActive(id);
    navigate("detail", { id });
  };

  async function toggle() {
    if (appStore.get(explorerAtom)) {
      appStore.set(explorerAtom, null);
      showToast("Objevitel vypnut");
      return;
    }
    const { lists } = currentState();
    const earlier = lists.find(({ source }) => source === explorerSource);
    const mayStart =
      !earlier ||
      (await askToConfirm({
        title: "Spustit objevitele",
        text: `Už máte spuštěný objevitel v košíku „${earlier.name}". Chcete ho spustit znovu a tím ten původní ukončit?`,
      }));
    if (mayStart) await start(createList, openList);
  }

  return { isRunning: explorer !== null, isPaused: explorer?.paused ?? false, busy, toggle };
}
