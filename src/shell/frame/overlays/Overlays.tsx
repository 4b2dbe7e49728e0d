import { Suspense, useEffect } from "react";
import { BasketDialog, ItemDialog, PlaceDialog, RecipeDialog } from "../featureParts";
import { Celebration } from "./Celebration";
import { CommandPalette } from "./CommandPalette";
import { OverlayToast } from "./OverlayToast";
import { installSmoothWheel } from "./smoothWheel";

/** What lies above the pages of the newer desktop design. */
export default function Overlays() {
  useEffect(installSmoothWheel, []);
  return (
    <>
      <CommandPalette />
      <Suspense>{BasketDialog && <BasketDialog />}</Suspense>
      <Suspense>{ItemDialog && <ItemDialog />}</Suspense>
      <Suspense>{RecipeDialog && <RecipeDialog />}</Suspense>
      <Suspense>{PlaceDialog && <PlaceDialog />}</Suspense>
      <OverlayToast />
      <Celebration />
    </>
  );
}
