/*
 * Renders one place of a public list as a card with its symbol, name, address, optional note
 * preview, photos and two slots that the parent fills with ready nodes. The name is a real button
 * whose tap runs showOnMap, which either navigates to the map with the place as parameters or says
 * that coordinates are lacking. The card keeps no state of its own.
 */
import { MapPin } from "lucide-react";
import type { ReactNode } from "react";
import { placeSymbolEmoji } from "../../catalogue/placeSymbols";
import { placePhotoSources } from "../../map/places/placePhotos";
import { navigation } from "../../shell/navigation/useNavigation";
import { showToast } from "../../state/toast";
import type { CommunityPlace } from "../../sync/calls/community";
import { isPoint } from "../../utils/geo";
import { PlacePhotos } from "../PlacePhotos";
import { placeNotePreview } from "../vocabulary";
import "./CommunityPlaceCard.css";

interface CommunityPlaceCardProps {
  listId: number;
  place: CommunityPlace;
  /**
   * The note still needs a text to appear; this flag alone adds nothing.
   */
  showNote: boolean;
  brief: ReactNode;
  vote: ReactNode;
}

/** Opens the map on its place, except for a tap on a part marked "data-place-keep". */
export function CommunityPlaceCard(props: CommunityPlaceCardProps) {
  const { listId, place, showNote, brief, vote } = props;
  const { lat, lng, address, note } = place;
  // An empty name falls back too. The result serves as heading, accessible name and map parameter
  // alike.
  const name = place.name || "Místo";

  // A place without coordinates stays on this page with a toast, as the map would have no point to
  // show.
  function showOnMap(): void {
    const communityId = String(listId);
    if (!isPoint(place)) showToast("U místa chybí souřadnice");
    else navigation.navigate("mapPlaces", { communityId, lat, lng, name, addr: address });
  }

  return (
    <li className="pane link-card community-place">
      <div className="community-place-head">
        <span className="set-icon" aria-hidden>
          {placeSymbolEmoji(place)}
        </span>
        <div>
          <button
            type="button"
            className="card-link"
            aria-label={`Zobrazit ${name} v mapě`}
            onClick={showOnMap}
          >
            {name}
          </button>
          {address && <p>{address}</p>}
        </div>
        <MapPin className="set-arrow" />
      </div>
      {showNote && note && <p className="community-place-note">{placeNotePreview(note)}</p>}
      <PlacePhotos {...placePhotoSources(place)} />
      {brief && <div data-place-keep>{brief}</div>}
      {vote && (
        <div data-place-keep className="community-place-vote">
          {vote}
        </div>
      )}
    </li>
  );
}
