// First, so that the kit's styles stand before ours.
import "./kit";

import { Provider } from "jotai";
import { appStore } from "../state/appState";
import { BusyGlow } from "./BusyGlow";
import { LayoutRoot } from "./LayoutRoot";
import { IntlRoot } from "./locale/LocaleProvider";

export function AppRoot() {
  return (
    <Provider store={appStore}>
      <BusyGlow />
      <IntlRoot>
        <LayoutRoot />
      </IntlRoot>
    </Provider>
  );
}
