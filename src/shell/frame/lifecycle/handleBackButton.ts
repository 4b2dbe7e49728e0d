import { itemDetailBackAtom, openItemDetailAtom } from "../../../lists/editor/openItemDetail";
import { exitNativeApp } from "../../../native/nativeApp";
import { appStore } from "../../../state/appState";
import { resolveBackPath } from "../../navigation/backTarget";
import { mainRouter } from "../../navigation/mainView";
import { cancelPendingNavigation, resetToPath, stepBack } from "../../navigation/openPath";
import { previousRoute } from "../../navigation/routeHistory";
import { isModalRoute } from "../../routes/routeRecord";
import { closeTopModal } from "../../sheets/framework7Modals";
import { closeTopOverlay, topSheet } from "../../sheets/overlayStack";
import { mandatoryUpdateAtom } from "../../updates/mandatoryUpdate";

const itemEditorRoutes = ["itemDetail", "itemDetailPage", "addItem", "addSubItem"];
const backExitWindowMs = 2000;
let lastBackAtHome = Number.NEGATIVE_INFINITY;

/** Android Back: closes the top layer, else goes to the previous page; twice at home exits. */
export function handleBackButton(): void {
  if (appStore.get(mandatoryUpdateAtom) || closeTopModal() || closeTopOverlay()) return;
  const route = mainRouter()?.currentRoute;
  if (!route) return;
  cancelPendingNavigation();

  if (appStore.get(openItemDetailAtom) && itemEditorRoutes.includes(route.name ?? "")) {
    appStore.set(itemDetailBackAtom, (count) => count + 1);
  } else if (isModalRoute(route)) {
    const sheet = topSheet();
    if (sheet) sheet.close();
    else stepBack();
  } else if (previousRoute() || (route.name !== "home" && route.path !== "/")) {
    resetToPath(resolveBackPath());
  } else {
    const now = performance.now();
    if (now - lastBackAtHome < backExitWindowMs) exitNativeApp();
    lastBackAtHome = now;
  }
}
