import { Button, Segmented } from "framework7-react";
import { useAtomValue } from "jotai";
import { appStore } from "../../state/appState";
import { mapViewModeAtom, recipeTabAtom } from "../../state/interfaceAtoms";
import { useHaptics } from "../haptics/useHaptics";
import type { segmentIcons } from "../icons";
import { opens, type Target } from "../navigation/target";
import type { Views } from "../navigation/views";
import { SegmentedLabel } from "./SegmentedLabel";

type View = keyof typeof segmentIcons;

const viewNames: Record<View, string> = {
  list: "Seznam",
  map: "Mapa",
  calendar: "Kalendář",
  ingredients: "Ingredience",
  steps: "Postup",
};

interface Switch {
  /** Makes the switch a tablist within one page. Without it, each view is its own route. */
  label?: string;
  shown: View;
  targets: [View, Target][];
}

function switchOf(views: Views, shownPart: { recipe: View; map: View }): Switch {
  switch (views.of) {
    case "list": {
      const { listId, shown } = views;
      return {
        shown,
        targets: [
          ["list", opens("detail", { id: listId })],
          ["map", opens("mapPlaces", { listId })],
          ["calendar", opens("cartCalendar", { id: listId })],
        ],
      };
    }
    case "recipe":
      return {
        label: "Část receptu",
        shown: shownPart.recipe,
        targets: [
          ["ingredients", () => appStore.set(recipeTabAtom, "ingredients")],
          ["steps", () => appStore.set(recipeTabAtom, "steps")],
        ],
      };
    case "map":
      return {
        label: "Zobrazení mapy",
        shown: shownPart.map,
        targets: [
          ["list", () => appStore.set(mapViewModeAtom, "list")],
          ["map", () => appStore.set(mapViewModeAtom, "map")],
        ],
      };
    case "community": {
      const shown = views.map ? "map" : "list";
      const inPlace = { reloadCurrent: true };
      return views.scope === "catalog"
        ? {
            label: "Zobrazení komunity",
            shown,
            targets: [
              ["list", opens("community", undefined, inPlace)],
              ["map", opens("mapPlaces", { communityCatalog: true }, inPlace)],
            ],
          }
        : {
            label: "Zobrazení košíku",
            shown,
            targets: [
              ["list", opens("communityDetail", views.id)],
              ["map", opens("mapPlaces", { communityId: views.id })],
            ],
          };
    }
  }
}

/** Props for `ViewSwitch`; null when the page has no views. */
export function useViewSwitch(views: Views | null): Switch | null {
  const shownPart = { recipe: useAtomValue(recipeTabAtom), map: useAtomValue(mapViewModeAtom) };
  return views && switchOf(views, shownPart);
}

export function ViewSwitch({ label, shown, targets }: Switch) {
  const { impact } = useHaptics();
  const tabs = label ? { role: "tablist", "aria-label": label } : {};
  return (
    <Segmented strong className="cart-segmented" {...tabs}>
      {targets.map(([view, target]) => {
        const isShown = view === shown;
        const state = label
          ? { role: "tab", "aria-selected": isShown }
          : { "aria-current": isShown ? ("page" as const) : undefined };
        return (
          <Button
            key={view}
            {...state}
            type="button"
            small
            active={isShown}
            onClick={() => {
              if (label && isShown) return;
              impact();
              target();
            }}
          >
            <SegmentedLabel icon={view}>{viewNames[view]}</SegmentedLabel>
          </Button>
        );
      })}
    </Segmented>
  );
}
