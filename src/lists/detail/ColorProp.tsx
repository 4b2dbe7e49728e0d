import { MenuChoice } from "../../shell/ds/MenuChoice";
import { PopoverMenu } from "../../shell/ds/PopoverMenu";
import { colorHex, colorLabel, normalizeDtoColor } from "../../state/colors";
import type { ColorValue } from "../../state/types";
import { listOperations } from "../listOperations";
import { ColorSwatches } from "../pickers/ColorSwatches";
import { PropRow, PropValue } from "./PropRow";
import type { FoundItem } from "./useItemDetail";

/** An item's colour, edited in a popover. */
export function ColorProp({ list, item, locked }: Pick<FoundItem, "list" | "item" | "locked">) {
  const color = normalizeDtoColor(item.color);
  const value = (
    <PropValue isMissing={color === null}>
      {color !== null && <span className="ds-dot" style={{ "--dot": colorHex(color) }} />}
      {colorLabel(color)}
    </PropValue>
  );
  return (
    <PropRow label="Barva">
      {locked ? (
        value
      ) : (
        <PopoverMenu label="Barva" trigger={value}>
          {(close) => {
            const pick = (picked: ColorValue | null) => {
              if (picked !== color) listOperations.updateItem(list.id, item.id, { color: picked });
              close();
            };
            return (
              <>
                <MenuChoice chosen={color === null} onClick={() => pick(null)}>
                  Bez barvy
                </MenuChoice>
                <ColorSwatches value={color} columns={6} onPick={pick} />
              </>
            );
          }}
        </PopoverMenu>
      )}
    </PropRow>
  );
}
