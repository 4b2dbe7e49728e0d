import { useAtomValue } from "jotai";
import { isSignedOutAtom } from "../../../state/appState";
import { pageHeadersAtom } from "../../../state/interfaceAtoms";
import { useCurrentRoute } from "../../useCurrentRoute";
import { useIsDesktop } from "../../useIsDesktop";
import { DesktopHomeHeading, Greeting, PageHeading } from "./headings";
import "./TopBar.css";
import { holdLeavingPage } from "./holdLeavingPage";

/** The head of the current page, or a greeting where a page has none. */
export function TopBar() {
  const path = useCurrentRoute()?.path ?? "";
  const header = useAtomValue(pageHeadersAtom)[path];
  const signedOut = useAtomValue(isSignedOutAtom);
  const isDesktop = useIsDesktop();
  if (!path || path === "/map" || (signedOut && !header)) return null;
  return (
    <header ref={holdLeavingPage} className={header ? "topbar topbar--page" : "topbar"}>
      {/* Made anew for each page, so that it enters with it. */}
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
