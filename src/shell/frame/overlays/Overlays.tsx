import { useEffect } from "react";
import { framePart } from "../../framePart";
import Celebration from "./Celebration";
import { CommandPalette } from "./CommandPalette";
import { OverlayToast } from "./OverlayToast";
import { installSmoothWheel } from "./smoothWheel";

const BasketDialog = framePart(
  "BasketDialog",
  () => import("../../../lists/listForm/BasketDialog"),
);
const ItemDialog = framePart("ItemDialog", () => import("../../../lists/detail/ItemDialog"));
const RecipeDialog = framePart(
  "RecipeDialog",
  () => import("../../../recipes/desktop/RecipeDialog"),
);
const PlaceDialog = framePart("PlaceDialog", () => import("../../../map/places/PlaceDialog"));

/** What lies above the pages of the newer desktop design. */
export default function Overlays() {
  useEffect(installSmoothWheel, []);
  return (
    <>
      <CommandPalette />
      <BasketDialog />
      <ItemDialog />
      <RecipeDialog />
      <PlaceDialog />
      <OverlayToast />
      <Celebration />
    </>
  );
}
