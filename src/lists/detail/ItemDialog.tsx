import { useAtom } from "jotai";
import { useState } from "react";
import { ConfirmDialog } from "../../shell/ds/ConfirmDialog";
import { Modal } from "../../shell/ds/Modal";
import { itemDialogAtom } from "../../state/desktopRequests";
import { useLists } from "../useLists";
import { ItemDialogForm } from "./ItemDialogForm";
import { isFound, useItemDetail } from "./useItemDetail";

/** One item after another, over any page of the newer desktop design. */
export default function ItemDialog() {
  const [request, setRequest] = useAtom(itemDialogAtom);
  const detail = useItemDetail(request?.listId, request?.itemId);
  const { removeItem } = useLists();
  const [doomedId, setDoomedId] = useState<string | null>(null);

  const close = () => {
    setRequest(null);
    setDoomedId(null);
  };

  const found = isFound(detail) ? detail : null;
  const isConfirming = found?.item.id === doomedId;
  return (
    <Modal
      open={found !== null}
      onClose={close}
      width={560}
      confirming={isConfirming}
      testId="item-dialog"
    >
      {found && isConfirming ? (
        <ConfirmDialog
          key="question"
          title={`Smazat položku${found.item.name && ` „${found.item.name}“`}?`}
          text="Položka zmizí z košíku i se svými podpoložkami."
          onCancel={() => setDoomedId(null)}
          onConfirm={() => {
            if (removeItem(found.list.id, found.item.id).ok) close();
          }}
        />
      ) : (
        found && (
          <div key="form">
            <ItemDialogForm
              key={found.item.id}
              detail={found}
              onClose={close}
              onDelete={() => setDoomedId(found.item.id)}
            />
          </div>
        )
      )}
    </Modal>
  );
}
