import { App, View } from "framework7-react";
import { useAtomValue } from "jotai";
import { type ReactNode, useEffect, useLayoutEffect, useState } from "react";
import { appStore, isSignedOutAtom } from "../../state/appState";
import { celebrationAtom } from "../../state/desktopRequests";
import { hasDictationPreviewAtom } from "../../state/dictationPreview";
import { initialSyncDoneAtom } from "../../sync/initialSync";
import { AppToast } from "./AppToast";
import "./AppShell.css";
import { AfterFirstPage, framePart, onDemandPart } from "../framePart";
import { cancelPendingNavigation } from "../navigation/openPath";
import { openRequestedRoutes } from "../navigation/requestedRoutes";
import { useInitialUrl } from "../navigation/useInitialUrl";
import { useRoutes } from "../routes/RoutingProvider";
import { leaveSheets } from "../sheets/leaveSheets";
import { V1Only } from "../useCurrentRoute";
import { BottomNav } from "./bars/BottomNav";
import { TopBar } from "./bars/TopBar";
import { SplashScreen } from "./splash/SplashScreen";
import { initialRouteUrl } from "./start/initialRouteUrl";
import { useGlobalHooks } from "./useGlobalHooks";
import { useLayoutClasses } from "./useLayoutClasses";
import { useSearchShortcut } from "./useSearchShortcut";
import { WelcomeGate } from "./welcome/WelcomeGate";

const Account = framePart("Account", () => import("./Account"));
const Background = framePart("Background", () => import("./Background"));
const SideNav = framePart("SideNav", () => import("./bars/SideNav"));
const DeskViewSwitch = framePart("DeskViewSwitch", () => import("./bars/DeskViewSwitch"));
const DeskFabDock = framePart("DeskFabDock", () => import("./bars/DeskFabDock"));
const Sidebar = framePart("Sidebar", () => import("./sidebar/Sidebar"));
const Overlays = framePart("Overlays", () => import("./overlays/Overlays"), AppToast);
const GuestCelebration = onDemandPart(
  "Celebration",
  celebrationAtom,
  () => import("./overlays/Celebration"),
);
const DictationPreviews = onDemandPart(
  "DictationPreviews",
  hasDictationPreviewAtom,
  () => import("../../voice/review/DictationPreviews"),
);

/** Framework7 passes the role on, though its types lack it. */
const landmark = { role: "main" };

interface AppShellProps {
  desktop: boolean;
  v2: boolean;
}

/**
 * The frame of every screen: global hooks, the Framework7 app with its main view, bars and
 * overlays.
 */
export function AppShell({ desktop, v2 }: AppShellProps) {
  useGlobalHooks(v2);
  const routes = useRoutes();
  const signedOut = useAtomValue(isSignedOutAtom);
  // Without a splash to end, the page comes first.
  const [accountWaits] = useState(() => appStore.get(initialSyncDoneAtom));
  const initialUrlProps = useInitialUrl(initialRouteUrl(signedOut));
  useSearchShortcut(desktop && !signedOut, v2);
  useEffect(openRequestedRoutes, []);
  useLayoutEffect(() => leaveLayout, []);
  useLayoutClasses(desktop, v2);

  const inClassicPages = (bar: ReactNode) => (v2 ? <V1Only>{bar}</V1Only> : bar);

  const main = (
    <div className="app-main">
      {inClassicPages(<TopBar />)}
      {desktop && inClassicPages(<DeskViewSwitch />)}
      <View
        name="main"
        {...landmark}
        className="main-view view-main"
        {...initialUrlProps}
        routes={routes}
        browserHistory
        browserHistorySeparator="#!"
        browserHistoryStoreHistory={false}
        iosSwipeBack={false}
        animate={!desktop}
      />
      {desktop && !signedOut && inClassicPages(<DeskFabDock />)}
    </div>
  );

  return (
    <App
      name="Kvelo"
      theme="auto"
      routes={[]}
      colors={{ primary: desktop ? "#5E6AD2" : "#0E9B8F" }}
      touch={{ touchRipple: false }}
      swipeout={{ removeElements: false }}
      sheet={{ backdropUnique: true }}
      dialog={{ buttonOk: "OK", buttonCancel: "Zrušit" }}
    >
      <div className={desktop ? "app app--desktop" : "app"}>
        {desktop && !v2 && !signedOut && <SideNav placeholder={<div className="app-side-nav" />} />}
        {v2 && !signedOut && (
          <div className="app-sidebar">
            <AfterFirstPage>
              <Sidebar />
            </AfterFirstPage>
          </div>
        )}
        {desktop ? <div className="app-frame">{main}</div> : main}
        {!desktop && <BottomNav />}
      </div>
      {v2 && !signedOut ? (
        <AfterFirstPage>
          <Overlays />
        </AfterFirstPage>
      ) : (
        <AppToast />
      )}
      {v2 && signedOut && <GuestCelebration />}
      {accountWaits ? (
        <AfterFirstPage>
          <Account />
        </AfterFirstPage>
      ) : (
        <Account />
      )}
      <AfterFirstPage>
        <Background />
        <DictationPreviews />
      </AfterFirstPage>
      <WelcomeGate v2={v2} />
      <SplashScreen />
    </App>
  );
}

function leaveLayout(): void {
  cancelPendingNavigation();
  leaveSheets();
}
