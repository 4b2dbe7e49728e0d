import { useSetAtom } from "jotai";
import { useMemo } from "react";
import { basketDialogAtom, itemDialogAtom } from "../state/desktopRequests";
import { BasketDialog, ItemDialog } from "./frame/featureParts";
import { useNavigation } from "./navigation/useNavigation";
import { routeIsBuilt } from "./routes/appRoutes";

/**
 * What opens in a dialog over the page. As long as there is no dialog, the phone's sheet does its
 * work; without that one too, the way there is missing.
 */
export function useDialogs() {
  const requestBasket = useSetAtom(basketDialogAtom);
  const requestItem = useSetAtom(itemDialogAtom);
  const { navigate } = useNavigation();

  return useMemo(() => {
    const dialogs: {
      createBasket?: () => void;
      editBasket?: (list: { listId: string }) => void;
      openItem?: (item: { listId: string; itemId: string }) => void;
    } = {};
    if (BasketDialog) dialogs.createBasket = () => requestBasket({ listId: null });
    else if (routeIsBuilt("newList")) dialogs.createBasket = () => navigate("newList");
    if (BasketDialog) dialogs.editBasket = requestBasket;
    else if (routeIsBuilt("listEdit")) dialogs.editBasket = (list) => navigate("listEdit", list);
    if (ItemDialog) dialogs.openItem = requestItem;
    else if (routeIsBuilt("itemDetail")) dialogs.openItem = (item) => navigate("itemDetail", item);
    return dialogs;
  }, [requestBasket, requestItem, navigate]);
}
