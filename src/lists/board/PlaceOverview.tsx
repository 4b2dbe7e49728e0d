import { framePart } from "../../shell/framePart";

/** The place overview sheet, loaded when it first opens. */
export const PlaceOverview = framePart("PlaceItemOverviewSheet", async () => ({
  default: (await import("./PlaceItemOverviewSheet")).PlaceItemOverviewSheet,
}));
