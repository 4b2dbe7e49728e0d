import { Provider } from "jotai";
import { appStore } from "../state/appState";
import { LayoutRoot } from "./LayoutRoot";

export function AppRoot() {
  return (
    <Provider store={appStore}>
      <LayoutRoot />
    </Provider>
  );
}
