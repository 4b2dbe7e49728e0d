import { Provider } from "jotai";
import { appStore } from "../state/appState";
import { LayoutRoot } from "./LayoutRoot";
import { IntlRoot } from "./locale/LocaleProvider";

export function AppRoot() {
  return (
    <Provider store={appStore}>
      <IntlRoot>
        <LayoutRoot />
      </IntlRoot>
    </Provider>
  );
}
