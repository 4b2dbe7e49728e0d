import type { ComponentType } from "react";
import { type FramePartModule, framePart } from "../framePart";

/*
 * What features add to the frame of the newer desktop design. Like a page, each is the default
 * export of a file of its name, and takes its place as soon as that file is there.
 */

const files = Object.entries(
  import.meta.glob<FramePartModule>(
    "../../**/{BasketDialog,ItemDialog,RecipeDialog,PlaceDialog}.tsx",
  ),
);

function featurePart(name: string): ComponentType | undefined {
  const [, load] = files.find(([file]) => file.endsWith(`/${name}.tsx`)) ?? [];
  return load && framePart(name, load);
}

export const BasketDialog = featurePart("BasketDialog");
export const ItemDialog = featurePart("ItemDialog");
export const RecipeDialog = featurePart("RecipeDialog");
export const PlaceDialog = featurePart("PlaceDialog");
