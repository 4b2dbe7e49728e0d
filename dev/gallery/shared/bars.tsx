/*
 * Puts three bars of the app shell in one wrapper, all without props, so there is nothing to set
 * here.
 */
import { BottomNav } from "../../../src/shell/frame/bars/BottomNav";
import DeskFabDock from "../../../src/shell/frame/bars/DeskFabDock";
import DeskViewSwitch from "../../../src/shell/frame/bars/DeskViewSwitch";
import type { Pieces } from "../pieces";

export const pieces: Pieces = {
  Bars: () => (
    <div className="gallery-bars">
      <BottomNav />
      <DeskViewSwitch />
      <DeskFabDock />
    </div>
  ),
};
