import { currentPageRoute } from "../shell/navigation/currentPageRoute";
import { watchRoute } from "../shell/navigation/mainView";
import { listContextFromRoute } from "../shell/navigation/pageContext";
import { listOperations } from "./listOperations";

/** Makes a list the active one when its page opens. */
export function activateOpenedList(): () => void {
  let openId: string | undefined;
  return watchRoute((router) => {
    const listId = listContextFromRoute(currentPageRoute(router) ?? {})?.listId;
    // A list that hasn't arrived yet is tried again on the next route change.
    const isActive =
      listId !== undefined && (listId === openId || listOperations.setActive(listId).ok);
    openId = isActive ? listId : undefined;
  });
}
