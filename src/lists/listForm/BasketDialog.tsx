import { useAtom } from "jotai";
import { ConfirmDialog } from "../../shell/ds/ConfirmDialog";
import { Modal } from "../../shell/ds/Modal";
import { useCloseWhenGone } from "../../shell/ds/useCloseWhenGone";
import { useDeleteConfirmation } from "../../shell/ds/useDeleteConfirmation";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { basketDialogAtom } from "../../state/desktopRequests";
import { showToast } from "../../state/toast";
import type { ShoppingList } from "../../state/types";
import { listOperations } from "../listOperations";
import { publishedRemovalNote } from "../publishedRemovalNote";
import { useTrash } from "../trash/useTrash";
import { useList } from "../useLists";
import { BasketForm } from "./BasketForm";
import type { ListEdits } from "./listForm";

/**
 * The desktop-v2 dialog that creates, edits or deletes a list, opened through `basketDialogAtom`.
 */
export default function BasketDialog() {
  const [request, setRequest] = useAtom(basketDialogAtom);
  const list = useList(request?.listId);
  const { isAsking, keptEdits, ask, keepRecord } = useDeleteConfirmation<ListEdits>(request);
  const { restoreList } = useTrash();
  const { currentPath, navigate } = useNavigation();

  const close = () => setRequest(null);

  const isGone = Boolean(request?.listId) && !list;
  useCloseWhenGone(isGone, "Košík byl mezitím smazán", close);

  const remove = ({ id, name, sharedBy }: ShoppingList) => {
    if (!listOperations.removeList(id).ok) return;
    close();
    if (`${currentPath()}/`.startsWith(`/list/${id}/`)) navigate("home");
    if (sharedBy) {
      showToast(`Seznam „${name}“ skrytý`);
      return;
    }
    const restore = () => {
      if (restoreList(id)) showToast("Košík obnoven");
    };
    showToast("Košík přesunut do Koše", {
      action: { label: "Vrátit zpět", onClick: restore },
      duration: 5000,
    });
  };

  const isOpen = request !== null && !isGone;
  const toDelete = isAsking && list;
  return (
    <Modal open={isOpen} onClose={close} confirming={Boolean(toDelete)} testId="basket-dialog">
      {toDelete ? (
        <ConfirmDialog
          key="confirm"
          {...(toDelete.sharedBy ? hideTexts(toDelete) : deleteTexts(toDelete))}
          onCancel={keepRecord}
          onConfirm={() => remove(toDelete)}
        />
      ) : (
        isOpen && (
          <BasketForm
            key={list?.id ?? "new"}
            list={list}
            start={keptEdits}
            onClose={close}
            onDelete={ask}
          />
        )
      )}
    </Modal>
  );
}

const hideTexts = ({ name, sharedBy }: ShoppingList) => ({
  title: `Skrýt seznam „${name}“?`,
  text: `Seznam ti sdílí ${sharedBy}. Odebere se jen u tebe, ostatním zůstane.`,
  confirmLabel: "Ano, skrýt",
});

const deleteTexts = (list: ShoppingList) => ({
  title: `Smazat košík „${list.name}“?`,
  text: `Košík se přesune do Koše, odkud ho můžeš vrátit.${publishedRemovalNote(list)}`,
});
