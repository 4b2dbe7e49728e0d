import { App, View } from "framework7-react";
import { useAtomValue } from "jotai";
import { useState } from "react";
import { isSignedOutAtom } from "../state/appState";
import { AppToast } from "./AppToast";
import { useRoutes } from "./routes/RoutingProvider";
import { SplashScreen } from "./splash/SplashScreen";
import { initialRouteUrl } from "./start/initialRouteUrl";
import { useGlobalHooks } from "./useGlobalHooks";

interface AppShellProps {
  desktop: boolean;
  v2: boolean;
}

/** The frame of every screen: global hooks, the kit's app with the main view, bars and overlays. */
export function AppShell({ desktop, v2 }: AppShellProps) {
  useGlobalHooks({ desktop, v2 });
  const routes = useRoutes();
  const signedOut = useAtomValue(isSignedOutAtom);
  const [firstUrl] = useState(() => initialRouteUrl(signedOut));

  return (
    <App
      name="Kvelo"
      theme="auto"
      routes={[]}
      colors={{ primary: desktop ? "#5E6AD2" : "#0E9B8F" }}
      touch={{ touchRipple: false }}
      swipeout={{ removeElements: false }}
      dialog={{ buttonOk: "OK", buttonCancel: "Zrušit" }}
    >
      <div className={desktop ? "app app--desktop" : "app"}>
        <div className={desktop ? "app-frame" : "app-main"}>
          <View
            name="main"
            className="main-view view-main"
            url={firstUrl}
            routes={routes}
            browserHistory
            browserHistorySeparator="#!"
            browserHistoryStoreHistory={false}
            iosSwipeBack={false}
            animate={!desktop}
          />
        </div>
      </div>
      <AppToast />
      <SplashScreen />
    </App>
  );
}
