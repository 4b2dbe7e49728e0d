import { useSetAtom } from "jotai";
import { useEffect, useEffectEvent, useRef } from "react";
import { askAboutChanges } from "../../shell/askAboutChanges";
import { askToConfirm } from "../../shell/askToConfirm";
import { useHaptics } from "../../shell/haptics/useHaptics";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { appStore } from "../../state/appState";
import { itemDetailBackAtom, openItemDetailAtom } from "../../state/interfaceAtoms";
import { useLists } from "../useLists";
import { useCopyToDays } from "./useCopyToDays";
import { type ItemFormOptions, useItemForm } from "./useItemForm";

/** An item that was never there may still be on its way when the app starts. */
const patienceMs = 500;

/** The form of an item on a sheet or page of its own, which it leaves once, however that comes about. */
export function useItemEditor(options: ItemFormOptions, isPage: boolean) {
  const { listId, itemId } = options;
  const { back, canGoBack, jumpBack } = useNavigation();
  const { impact } = useHaptics();
  const { removeItem } = useLists();
  const itemForm = useItemForm(options);
  const { item, form, save, isChanged, isGone } = itemForm;
  const isNew = itemId === undefined;
  const saveLabel = isNew ? "Přidat" : "Uložit";
  const left = useRef(false);
  const asking = useRef(false);

  const goBack = () => {
    // A page that was opened by its address has nothing of the app behind it.
    if (isPage && !canGoBack()) jumpBack("detail", { id: listId });
    else back();
  };
  const leave = () => {
    if (left.current) return;
    left.current = true;
    goBack();
  };

  const saveAndLeave = () => {
    if (!save()) return;
    impact();
    leave();
  };

  const askBeforeLeaving = async () => {
    if (asking.current) return;
    asking.current = true;
    const answer = await askAboutChanges({
      text: isNew
        ? "Nová položka má rozdělané údaje. Přidat ji před zavřením?"
        : "Detail položky má rozdělané změny. Uložit je před zavřením?",
      save: saveLabel,
    });
    asking.current = false;
    if (answer === "save") saveAndLeave();
    if (answer === "discard") leave();
  };

  /** Whether the frame may go. With unsaved changes it stays, and the user is asked. */
  const canClose = (): boolean => {
    if (left.current) return false;
    if (isChanged) askBeforeLeaving();
    else left.current = true;
    return !isChanged;
  };
  const close = () => {
    if (canClose()) goBack();
  };

  const remove = async () => {
    if (!item) return;
    const text = `Opravdu smazat „${item.name}"?`;
    if (!(await askToConfirm({ title: "Smazat položku", text, deletes: true }))) return;
    if (!removeItem(listId, item.id).ok) return;
    impact();
    leave();
  };

  const copyToDays = useCopyToDays(listId, itemForm, () => {
    left.current = true;
    impact();
  });

  const leaveByItself = useEffectEvent(leave);
  const wasThere = form !== null;
  useEffect(() => {
    if (!isGone) return;
    const timer = setTimeout(() => leaveByItself(), wasThere ? 0 : patienceMs);
    return () => clearTimeout(timer);
  }, [isGone, wasThere]);

  const closeByPhone = useEffectEvent(close);
  useEffect(() => appStore.sub(itemDetailBackAtom, () => closeByPhone()), []);

  const setOpenItem = useSetAtom(openItemDetailAtom);
  useEffect(() => {
    setOpenItem({ listId, itemId: itemId ?? null, create: itemId === undefined });
    document.documentElement.classList.add("item-detail-open");
    return () => {
      setOpenItem(null);
      document.documentElement.classList.remove("item-detail-open");
    };
  }, [listId, itemId, setOpenItem]);

  return { ...itemForm, isNew, saveLabel, saveAndLeave, canClose, close, remove, copyToDays };
}

export type ItemEditorState = ReturnType<typeof useItemEditor>;
