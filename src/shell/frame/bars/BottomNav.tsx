import { useAtomValue } from "jotai";
import { useLayoutEffect } from "react";
import { isSignedOutAtom } from "../../../state/appState";
import {
  calendarPlacementAtom,
  mapViewModeAtom,
  recipeTabAtom,
} from "../../../state/interfaceAtoms";
import { useSettings } from "../../../state/useSettings";
import { chosenBottomNavModules } from "../../routes/bottomNavModules";
import { useHideOnScroll } from "../useHideOnScroll";
import "./BottomNav.css";
import { useViewSwitch, ViewSwitch } from "../../controls/ViewSwitch";
import { hasBottomNav, type PageContext, phoneOffersImport } from "../../navigation/pageContext";
import { phoneViews } from "../../navigation/views";
import { quickActions } from "./quickActions";
import { Satellites } from "./Satellites";
import { Tabs } from "./Tabs";
import { useForcedAtomValue } from "./useForcedAtomValue";
import { usePageContext } from "./usePageContext";
import { VoiceButton } from "./VoiceButton";

/** The mobile navigation: tabs or the page's view switch, with quick actions above. */
export function BottomNav() {
  const page = usePageContext();
  const { prefs } = useSettings();
  const signedOut = useAtomValue(isSignedOutAtom);
  const isPlacingTask = useAtomValue(calendarPlacementAtom) !== null;
  const isShown = page !== null && !signedOut && !isPlacingTask && hasBottomNav(page, prefs);

  // Lets the page and the toast use the bar's space.
  useLayoutEffect(() => {
    document.documentElement.classList.toggle("nav-off", !isShown);
    return () => document.documentElement.classList.remove("nav-off");
  }, [isShown]);

  // Leaving the map or a recipe resets it to its default view.
  useForcedAtomValue(mapViewModeAtom, "map", page !== null && !page.isPlainMap);
  useForcedAtomValue(recipeTabAtom, "ingredients", page !== null && !page.recipeId);

  return isShown && <Bar page={page} />;
}

function Bar({ page }: { page: PageContext }) {
  const { prefs } = useSettings();
  const views = useViewSwitch(phoneViews(page));
  // A view may have nothing to scroll back up, such as the map.
  const isHidden = useHideOnScroll(`${page.path} ${views?.shown}`);
  const hasOnlyActions =
    page.path === "/recipes" && !chosenBottomNavModules(prefs).includes("recipes");
  const isBare = views || hasOnlyActions;
  return (
    <nav className={isHidden ? "bottom-nav nav-hidden" : "bottom-nav"}>
      <div className={isBare ? "nav-bar nav-bar-bare" : "nav-bar"}>
        {views ? (
          <ViewSwitch {...views} />
        ) : hasOnlyActions ? (
          <span className="nav-item fab-slot" aria-hidden />
        ) : (
          <Tabs page={page} />
        )}
      </div>
      <Satellites
        page={page}
        actions={quickActions}
        offersImport={phoneOffersImport(page)}
        classes="fab-"
      />
      {!page.community && <VoiceButton page={page} />}
    </nav>
  );
}
