import { mapPlaceTrash } from "../../lists/trash/trashKinds";
import { restoreFromTrash } from "../../lists/trash/trashOperations";
import { askToConfirm } from "../../shell/askToConfirm";
import { showToast } from "../../state/toast";
import type { MapPlace } from "../../state/types";
import { mapPlaceOperations } from "../useMapPlaces";

/** Removes a place, with a toast that can bring it back. */
export function removePlaceWithUndo(place: MapPlace, text = "Označení odstraněno"): void {
  mapPlaceOperations.removeMapPlace(place.id);
  const restore = () => {
    // A shared place goes to its owner's trash, not to the one on this device.
    if (restoreFromTrash(mapPlaceTrash, place.id, place.sharedBy ? place : null))
      showToast("Místo obnoveno");
  };
  showToast(text, { action: { label: "Vrátit zpět", onClick: restore } });
}

/** Whether the user agreed and the place is gone. */
export async function askToRemovePlace(place: MapPlace): Promise<boolean> {
  const text = `Opravdu odstranit „${place.name || "místo"}" z mapy?`;
  const agreed = await askToConfirm({ title: "Odstranit z mapy", text, deletes: true });
  if (agreed) removePlaceWithUndo(place);
  return agreed;
}
