import { useAtomValue } from "jotai";
import { isSignedOutAtom } from "../../../state/appState";
import { pageHeadersAtom } from "../../navigation/pageHeaders";
import { useCurrentRoute } from "../../useCurrentRoute";
import { useIsDesktop } from "../../useIsDesktop";
import { DesktopHomeHeading, Greeting, PageHeading } from "./headings";
import "./TopBar.css";
import { holdLeavingPage } from "./holdLeavingPage";

/** The current page's header, or a greeting when the page has none. */
export function TopBar() {
  const path = useCurrentRoute()?.path ?? "";
  const header = useAtomValue(pageHeadersAtom)[path];
  const signedOut = useAtomValue(isSignedOutAtom);
  const isDesktop = useIsDesktop();
  if (!path || path === "/map" || (signedOut && !header)) return null;
  return (
    <header ref={holdLeavingPage} className={header ? "topbar topbar--page" : "topbar"}>
      {/* Keyed by path, to replay the entry animation on every page change. */}
      <div key={path} className="topbar-swap">
        {header ? (
          <PageHeading {...header} path={path} />
        ) : isDesktop && path === "/" ? (
          <DesktopHomeHeading />
        ) : (
          <Greeting />
        )}
      </div>
    </header>
  );
}
