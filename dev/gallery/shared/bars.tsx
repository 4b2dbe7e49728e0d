import { BottomNav } from "../../../src/shell/bars/BottomNav";
import { DeskFabDock } from "../../../src/shell/bars/DeskFabDock";
import { DeskViewSwitch } from "../../../src/shell/bars/DeskViewSwitch";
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
