import { appStore } from "../../../state/appState";
import { calendarPlacementAtom } from "../../../state/interfaceAtoms";
import { currentPageRoute } from "../../navigation/currentPageRoute";
import { watchRoute } from "../../navigation/mainView";
import { pageContext } from "../../navigation/pageContext";

/** Cancels task placement on leaving the calendar, where it would keep the bottom bar hidden. */
export function endTaskPlacement(): () => void {
  let wasCalendar = false;
  return watchRoute((router) => {
    const { path, calendarListId } = pageContext(currentPageRoute(router) ?? {});
    const isCalendar = path === "/calendar" || calendarListId !== null;
    if (wasCalendar && !isCalendar) appStore.set(calendarPlacementAtom, null);
    wasCalendar = isCalendar;
  });
}
