import { type ComponentType, createContext } from "react";
import type { MaybePoint, Point } from "../utils/geo";

export interface ItemPlace extends MaybePoint {
  addr?: string | null;
}

export interface PickedPlace extends Point {
  /** The address that was found, else the coordinates as text. */
  addr: string;
}

export interface ItemPlacePickerProps {
  place?: ItemPlace | null;
  onCancel: () => void;
  onPick: (place: PickedPlace) => void;
}

interface Parts {
  ItemPlacePicker: ComponentType<ItemPlacePickerProps>;
}

/** Map components that lists need. The map is a higher layer, so the frame provides them lazily. */
export const PlaceParts = createContext<Parts>({ ItemPlacePicker: () => null });
