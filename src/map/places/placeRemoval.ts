import { askToConfirm } from "../../shell/askToConfirm";
import { showToast } from "../../state/toast";
import type { MapPlace } from "../../state/types";
import { mapPlaceOperations } from "../useMapPlaces";

export function removePlaceAndTell(id: string): void {
  mapPlaceOperations.removeMapPlace(id);
  showToast("Označení odstraněno");
}

/** Whether the user agreed and the place is gone. */
export async function askToRemovePlace({ id, name }: MapPlace): Promise<boolean> {
  const text = `Opravdu odstranit „${name || "místo"}" z mapy?`;
  const agreed = await askToConfirm({ title: "Odstranit z mapy", text, deletes: true });
  if (agreed) removePlaceAndTell(id);
  return agreed;
}
