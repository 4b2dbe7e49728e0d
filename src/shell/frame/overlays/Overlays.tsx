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

/** The palette, dialogs, toast and celebration of desktop-v2. */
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
