import { appStore } from "../../../state/appState";
import { calendarPlacementAtom } from "../../../state/interfaceAtoms";
import { currentPageRoute } from "../../navigation/currentPageRoute";
import { watchRoute } from "../../navigation/mainView";
import { pageContext } from "../../navigation/pageContext";

/** A task waits for its day only while a calendar shows. Elsewhere it would keep the bars away. */
export function endTaskPlacement(): () => void {
  let wasCalendar = false;
  return watchRoute((router) => {
    const { path, calendarListId } = pageContext(currentPageRoute(router) ?? {});
    const isCalendar = path === "/calendar" || calendarListId !== null;
    if (wasCalendar && !isCalendar) appStore.set(calendarPlacementAtom, null);
    wasCalendar = isCalendar;
  });
}
