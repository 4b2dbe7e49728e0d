export type PlaceSheetState = "peek" | "full" | "closed";

/** The heights of a place's card or sheet. */
export function placeSheetState(state: PlaceSheetState, action: "expand" | "dragDown") {
  if (state === "closed") return state;
  if (action === "expand") return "full";
  return state === "full" ? "peek" : "closed";
}
