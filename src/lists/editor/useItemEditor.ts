import { useSetAtom } from "jotai";
import { useEffect, useEffectEvent } from "react";
import { askToConfirm } from "../../shell/askToConfirm";
import { useHaptics } from "../../shell/haptics/useHaptics";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { useLeaveOnce } from "../../shell/sheets/useLeaveOnce";
import { appStore } from "../../state/appState";
import { listOperations } from "../listOperations";
import { itemGoneText } from "../removedItems";
import { unsavedItemText } from "./itemForm";
import { itemDetailBackAtom, openItemDetailAtom } from "./openItemDetail";
import { useCopyToDays } from "./useCopyToDays";
import { type ItemFormOptions, useItemForm } from "./useItemForm";

/** The item form plus navigation: leaves its sheet or page exactly once, whatever the cause. */
export function useItemEditor(options: ItemFormOptions, isPage: boolean) {
  const { listId, itemId } = options;
  const { back, canGoBack, jumpBack } = useNavigation();
  const { impact } = useHaptics();
  const itemForm = useItemForm(options);
  const { item, form, save, isChanged, isGone } = itemForm;
  const isNew = itemId === undefined;
  const saveLabel = isNew ? "Přidat" : "Uložit";

  // A page opened by a deep link has no history to go back to.
  const goBack = () => (isPage && !canGoBack() ? jumpBack("detail", { id: listId }) : back());
  const { leave, saveAndLeave, canClose, markLeft } = useLeaveOnce({
    isChanged,
    isGone,
    wasThere: form !== null,
    goneText: itemGoneText,
    save,
    unsavedDialog: {
      text: isNew ? "Nová položka má rozdělané údaje. Přidat ji před zavřením?" : unsavedItemText,
      save: saveLabel,
    },
    goBack,
  });
  const close = () => {
    if (canClose()) goBack();
  };

  const remove = async () => {
    if (!item) return;
    const text = `Opravdu smazat „${item.name}"?`;
    if (!(await askToConfirm({ title: "Smazat položku", text, deletes: true }))) return;
    if (!listOperations.removeItem(listId, item.id).ok) return;
    impact();
    leave();
  };

  const copyToDays = useCopyToDays(listId, itemForm, () => {
    markLeft();
    impact();
  });

  const onAndroidBack = useEffectEvent(close);
  useEffect(() => appStore.sub(itemDetailBackAtom, () => onAndroidBack()), []);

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
