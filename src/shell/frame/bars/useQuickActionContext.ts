import { useAtomValue } from "jotai";
import { explorerSource } from "../../../state/explorer";
import {
  calendarPlacementAtom,
  mapViewModeAtom,
  recipeTabAtom,
} from "../../../state/interfaceAtoms";
import { findList } from "../../../state/listModel/listRecords";
import { showCategoriesFor } from "../../../state/prefs";
import { useAppState } from "../../../state/useAppState";
import { useSettings } from "../../../state/useSettings";
import type { PageContext } from "../../navigation/pageContext";
import { useExplorerToggle } from "./useExplorerToggle";

/** The page context plus the state that quick actions depend on. */
export interface QuickActionContext extends PageContext {
  /** The page offers importing a receipt, a list or a recipe. */
  offersImport: boolean;
  /** The page's list is editable. */
  takesItems: boolean;
  takesCategories: boolean;
  isRecipeLocked: boolean;
  showsSteps: boolean;
  showsPlaceList: boolean;
  /** A task is being placed in the calendar. */
  isPlacingTask: boolean;
  explorer: ReturnType<typeof useExplorerToggle>;
}

export function useQuickActionContext(
  page: PageContext,
  offersImport: boolean,
): QuickActionContext {
  const { prefs } = useSettings();
  const listId = page.list?.listId;
  const takesItems = useAppState((state) => {
    const list = findList(state, listId);
    return !list?.locked && !list?.deletedAt;
  });
  const showsCategories = useAppState((state) => {
    const list = findList(state, listId);
    return list !== null && list.source !== explorerSource && showCategoriesFor(list, prefs);
  });
  const isRecipeLocked = useAppState(({ recipes }) =>
    recipes.some(({ id, locked }) => id === page.recipeId && locked),
  );
  return {
    ...page,
    offersImport,
    takesItems,
    takesCategories: takesItems && showsCategories,
    isRecipeLocked,
    showsSteps: useAtomValue(recipeTabAtom) === "steps",
    showsPlaceList: useAtomValue(mapViewModeAtom) === "list",
    isPlacingTask: useAtomValue(calendarPlacementAtom) !== null,
    explorer: useExplorerToggle(),
  };
}
