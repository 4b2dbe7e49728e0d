import type { ComponentProps } from "react";
import { framePart } from "../../shell/framePart";

const Sheet = framePart("PlaceItemOverviewSheet", async () => ({
  default: (await import("./PlaceItemOverviewSheet")).PlaceItemOverviewSheet,
}));

/** The overview sheet of a place, loaded when it first opens. */
export function PlaceOverview(props: ComponentProps<typeof Sheet>) {
  return <Sheet {...props} />;
}
