// First, so that the kit's styles stand before ours.
import "../kit";

import { Provider } from "jotai";
import { SearchOverlay } from "../../search/SearchOverlay";
import { appStore } from "../../state/appState";
import { AfterFirstPage, framePart } from "../framePart";
import { IntlRoot } from "../locale/LocaleProvider";
import { BusyGlow } from "./BusyGlow";
import { ErrorBoundary } from "./ErrorBoundary";
import { LayoutRoot } from "./LayoutRoot";
import { Splash } from "./splash/Splash";
import { useIsAuthCallbackPath } from "./start/authCallbackPath";

const UpdateModal = framePart("UpdateModal", () => import("../updates/UpdateModal"));

/** Everything that is drawn. While the browser returns from signing in, the app itself waits. */
export function AppRoot() {
  const signingIn = useIsAuthCallbackPath();
  return (
    <Provider store={appStore}>
      <BusyGlow />
      {signingIn ? (
        <Splash />
      ) : (
        <IntlRoot>
          <ErrorBoundary>
            <LayoutRoot />
            <SearchOverlay />
            <AfterFirstPage>
              <UpdateModal />
            </AfterFirstPage>
          </ErrorBoundary>
        </IntlRoot>
      )}
    </Provider>
  );
}
