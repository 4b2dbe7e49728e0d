import Swipeout from "framework7/components/swipeout";
import { f7 } from "framework7-react";

/** Adds the swipe gesture of list rows, which the home page has none of. */
export function addSwipeout(): void {
  const isAdded = Boolean(f7.swipeout);
  if (isAdded) return;
  f7.loadModules([Swipeout]);
  // Framework7 has emitted its "init" event already.
  Swipeout.on?.init?.call(f7);
}
