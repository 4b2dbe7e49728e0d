import { useSetAtom } from "jotai";
import { askAboutChanges } from "../../shell/askAboutChanges";
import { currentPageRoute } from "../../shell/navigation/currentPageRoute";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { calendarPlacementAtom } from "../../state/interfaceAtoms";
import { basketId } from "../../state/listConstants";
import { calendarCopyOf } from "./calendarCopy";
import { formOfItem } from "./itemForm";
import type { useItemForm } from "./useItemForm";

/**
 * Passes a copy of the item to the calendar, where the user picks the days. `onLeave` is called
 * just before navigating.
 */
export function useCopyToDays(
  listId: string,
  { item, form, isChanged, save }: ReturnType<typeof useItemForm>,
  onLeave: () => void,
) {
  const { back, navigate } = useNavigation();
  const place = useSetAtom(calendarPlacementAtom);

  return async () => {
    if (!item || !form) return;
    const answer = isChanged
      ? await askAboutChanges({
          text: "Detail má rozdělané změny. Před kopírováním je uložit, nebo zkopírovat bez uložení?",
          save: "Uložit a kopírovat",
          discard: "Zahodit a kopírovat",
        })
      : "discard";
    if (!answer || (answer === "save" && !save())) return;

    place(calendarCopyOf(listId, item, answer === "save" ? form : formOfItem(item)));
    onLeave();
    const how = { clearPreviousHistory: true, unguarded: true };
    if (currentPageRoute()?.path?.endsWith("/calendar")) back();
    else if (listId === basketId) navigate("calendar", undefined, how);
    else navigate("cartCalendar", { id: listId }, how);
  };
}
