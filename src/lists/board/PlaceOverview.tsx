import type { ComponentProps } from "react";
import { framePart } from "../../shell/framePart";

const Sheet = framePart("PlaceItemOverviewSheet", async () => ({
  default: (await import("./PlaceItemOverviewSheet")).PlaceItemOverviewSheet,
}));

/** Lazy-loads the place overview sheet. */
export function PlaceOverview(props: ComponentProps<typeof Sheet>) {
  return <Sheet {...props} />;
}
