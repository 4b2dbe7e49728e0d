import { useAtom } from "jotai";
import { ConfirmDialog } from "../../shell/ds/ConfirmDialog";
import { Modal } from "../../shell/ds/Modal";
import { useCloseWhenGone } from "../../shell/ds/useCloseWhenGone";
import { useDeleteConfirmation } from "../../shell/ds/useDeleteConfirmation";
import { itemDialogAtom } from "../../state/desktopRequests";
import { listOperations } from "../listOperations";
import { itemGoneText } from "../removedItems";
import { ItemDialogForm } from "./ItemDialogForm";
import type { ItemDraft } from "./itemDraft";
import { isFound, useItemDetail } from "./useItemDetail";

/** The desktop-v2 item dialog, opened through `itemDialogAtom`. */
export default function ItemDialog() {
  const [request, setRequest] = useAtom(itemDialogAtom);
  const detail = useItemDetail(request?.listId, request?.itemId);
  const found = isFound(detail) ? detail : null;
  const { isAsking, keptEdits, ask, keepRecord } =
    useDeleteConfirmation<Partial<ItemDraft>>(request);

  const close = () => setRequest(null);

  useCloseWhenGone(request !== null && !found, itemGoneText, close);

  return (
    <Modal
      open={found !== null}
      onClose={close}
      width={560}
      confirming={isAsking}
      testId="item-dialog"
    >
      {found && isAsking ? (
        <ConfirmDialog
          key="confirm"
          title={`Smazat položku${found.item.name && ` „${found.item.name}“`}?`}
          text="Položka zmizí z košíku i se svými podpoložkami."
          onCancel={keepRecord}
          onConfirm={() => {
            if (listOperations.removeItem(found.list.id, found.item.id).ok) close();
          }}
        />
      ) : (
        found && (
          <div key="form">
            <ItemDialogForm
              key={found.item.id}
              detail={found}
              start={keptEdits}
              onClose={close}
              onDelete={ask}
            />
          </div>
        )
      )}
    </Modal>
  );
}
