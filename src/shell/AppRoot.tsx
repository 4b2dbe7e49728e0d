// First, so that the kit's styles stand before ours.
import "./kit";

import { Provider } from "jotai";
import { lazy, Suspense } from "react";
import { SearchOverlay } from "../search/SearchOverlay";
import { appStore } from "../state/appState";
import { BusyGlow } from "./BusyGlow";
import { ErrorBoundary } from "./ErrorBoundary";
import { LayoutRoot } from "./LayoutRoot";
import { IntlRoot } from "./locale/LocaleProvider";
import { Splash } from "./splash/Splash";
import { useIsAuthCallbackPath } from "./start/authCallbackPath";

// An update that can't be offered is no reason to stop the app.
const UpdateModal = lazy(() =>
  import("./updates/UpdateModal").catch(() => ({ default: () => null })),
);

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
            <Suspense>
              <UpdateModal />
            </Suspense>
          </ErrorBoundary>
        </IntlRoot>
      )}
    </Provider>
  );
}
