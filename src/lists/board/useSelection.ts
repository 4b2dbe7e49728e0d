import { useCallback, useState } from "react";
import { useOverlayBackClose } from "../../shell/sheets/useOverlayBackClose";
import { toggled } from "../../utils/toggled";

const none: ReadonlySet<string> = new Set();

/** Selection mode: starts with a long press and ends when no row is selected. */
export function useSelection(listId: string) {
  const [chosen, setChosen] = useState({ listId, ids: none });
  const ids = chosen.listId === listId ? chosen.ids : none;

  const select = useCallback(
    (id: string) =>
      setChosen((last) => ({
        listId,
        ids: toggled(last.listId === listId ? last.ids : none, id),
      })),
    [listId],
  );
  const endSelection = () => setChosen({ listId, ids: none });
  useOverlayBackClose(endSelection, { enabled: ids.size > 0, inPage: true });

  return { selection: ids.size > 0 ? ids : null, select, endSelection };
}
