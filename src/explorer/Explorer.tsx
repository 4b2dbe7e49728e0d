import { useAtom, useAtomValue } from "jotai";
import { useEffect } from "react";
import { explorerAtom, explorerListIdAtom } from "../state/explorer";
import { startExplorerRun } from "./explorerRun";

/** The explorer's engine. It renders nothing, and loads when the explorer is first switched on. */
export default function Explorer() {
  const [explorer, setExplorer] = useAtom(explorerAtom);
  const listId = useAtomValue(explorerListIdAtom);

  // Its list was deleted: it moves to another explorer list, or switches off.
  useEffect(() => {
    if (explorer && explorer.listId !== listId)
      setExplorer(listId ? { ...explorer, listId } : null);
  }, [explorer, listId, setExplorer]);

  const activeListId = explorer?.paused ? null : listId;
  useEffect(() => (activeListId ? startExplorerRun(activeListId) : undefined), [activeListId]);
  return null;
}
