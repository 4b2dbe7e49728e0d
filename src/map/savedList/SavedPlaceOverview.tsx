import { placeBriefKey } from "../../briefs/placeBrief";
import { usePlaceBriefs } from "../../briefs/usePlaceBriefs";
import { placeKindLabel } from "../../catalogue/placeKindLabel";
import { useMapSymbols } from "../../catalogue/useMapSymbols";
import { PlaceOverview } from "../../lists/board/PlaceOverview";
import { navigation } from "../../shell/navigation/useNavigation";
import type { MapPlace } from "../../state/types";
import { isPoint } from "../../utils/geo";
import { editPlaceLabel } from "./SavedPlaceRow";

export const editPlace = ({ id }: MapPlace) => navigation.navigate("mapPlaceEdit", { id });

export function SavedPlaceOverview({ place, onClose }: { place: MapPlace; onClose: () => void }) {
  const { symbols } = useMapSymbols();
  const { name, addr, lat, lng } = place;
  const { byKey, loading } = usePlaceBriefs(
    isPoint(place) ? [{ name, address: addr ?? "", lat, lng }] : [],
  );
  const brief = byKey[placeBriefKey(place) ?? ""];
  return (
    <PlaceOverview
      item={place}
      kind={placeKindLabel(place, { brief, symbols })}
      brief={brief}
      loading={loading}
      editLabel={editPlaceLabel(place)}
      onClose={onClose}
      onEdit={() => {
        onClose();
        editPlace(place);
      }}
    />
  );
}
