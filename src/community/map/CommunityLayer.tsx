/*
 * Draws community places on the map, either of one list or of the whole catalogue, and shows a
 * card for the picked one. useCommunityPlaces supplies the located places, which go to canvas pins
 * or to ordinary pins, never both. Taps from either kind end in picked, from which the selected
 * place is looked up again on each render and passed to PlaceCard. The map is fitted to all places
 * once, unless the view was opened with a place in focus.
 */
import { latLngBounds } from "leaflet";
import { useEffect, useEffectEvent, useMemo, useRef, useState } from "react";
import { PlaceBriefPanel } from "../../briefs/PlaceBriefPanel";
import { unknownSymbolColor } from "../../catalogue/mapSymbols";
import { placeSymbolEmoji } from "../../catalogue/placeSymbols";
import { findSavedPlaceNear } from "../../catalogue/samePlace";
import { pinRenderPlan, useCanvasPins } from "../../map/leaflet/canvasPins";
import { symbolPin, usePins } from "../../map/leaflet/pins";
import { MapPlaceCard } from "../../map/page/MapPlaceCard";
import { useMapPage, useMapTaps } from "../../map/page/mapPage";
import { communityPlaceView } from "../../map/places/placePhotos";
import type { MapSelection } from "../../map/selection";
import { ChevronRightIcon } from "../../shell/icons";
import { navigation } from "../../shell/navigation/useNavigation";
import { MarkdownText } from "../../shell/richtext/MarkdownText";
import { type CommunityPlace, getCommunityMapPlaces } from "../../sync/calls/community";
import { isPoint } from "../../utils/geo";
import { PlacePhotos } from "../PlacePhotos";
import { useCommunityList } from "../useCommunityList";
import { usePlacesWithOwnPhotos } from "../usePlacesWithOwnPhotos";
import { titleWithEmoji, withdrawnMark } from "../vocabulary";
import "./CommunityLayer.css";

/**
 * The least zoom after a pick; a map that is already closer keeps its zoom.
 */
const pickedZoom = 17;
const singlePlaceZoom = 15;
/**
 * One shared array, so that an empty result keeps its identity between renders and doesn't set off
 * hooks that depend on it.
 */
const noPlaces: CommunityPlace[] = [];

/** The places of one public list, or of all. A failed load leaves the map empty. */
function useCommunityPlaces(communityId: string | null): CommunityPlace[] {
  // Hooks can't be called conditionally, so this one also runs for the catalogue, where its result
  // is ignored.
  const ofList = usePlacesWithOwnPhotos(useCommunityList(communityId).list);
  const [ofCatalogue, setOfCatalogue] = useState(noPlaces);
  useEffect(() => {
    if (communityId === null) getCommunityMapPlaces().then(setOfCatalogue, () => {});
  }, [communityId]);
  const places = communityId === null ? ofCatalogue : ofList;
  // Memoized because the pins and the fitting effect depend on the array's identity; a fresh
  // filter on each render would rebuild them each time.
  return useMemo(() => places.filter(isPoint), [places]);
}

/** The pins and the card of the map's community views. */
export function CommunityLayer() {
  const { map, mode, moveMapQuietly } = useMapPage();
  const places = useCommunityPlaces(mode.communityId);
  // Resolved on every render, so that the card fills in when places and photos arrive.
  const [picked, setPicked] = useState<MapSelection | CommunityPlace | null>(mode.focus);
  // A community place is matched by id, which "sortOrder" tells apart from a plain map selection.
  // Otherwise a nearby known place is taken, and failing that the selection itself, so the card
  // has something to show before the places load.
  const selected =
    picked &&
    (places.find(({ id }) => "sortOrder" in picked && id === picked.id) ??
      findSavedPlaceNear(places, picked) ??
      picked);

  // Null, as from a tap beside the pins, closes the card and leaves the map where it is.
  function pick(place: CommunityPlace | null): void {
    setPicked(place);
    if (!place) return;
    moveMapQuietly((view) =>
      view.setView([place.lat, place.lng], Math.max(view.getZoom(), pickedZoom), { animate: true }),
    );
  }

  // The side not in use gets an empty list, so a place isn't drawn twice.
  const onCanvas = pinRenderPlan(places, { catalog: mode.communityId === null }) === "canvas";
  const hitTest = useCanvasPins(map, onCanvas ? places : noPlaces);
  const pins = useMemo(() => (onCanvas ? [] : places.map(pinOf)), [onCanvas, places]);
  usePins(map, pins, ({ place }) => pick(place));
  useMapTaps("community", {
    // Canvas pins have no elements of their own to tap, so the tap's pixel position is tested
    // against them.
    onMap: (_, event) => pick(hitTest(event.containerPoint)),
    onPlace: setPicked,
  });

  // Starts as true with a focused place, so fitting doesn't pull the map away from it.
  const isFitted = useRef(mode.focus !== null);
  // An effect event reads the current places without making the mover a dependency of the effect
  // below.
  const showAll = useEffectEvent(() => {
    const bounds = latLngBounds(places.map(({ lat, lng }) => [lat, lng]));
    // The bounds of a single place are one point and would otherwise allow the closest zoom; it
    // stops at 15, several places at 16.
    const maxZoom = places.length === 1 ? singlePlaceZoom : 16;
    moveMapQuietly((view) => view.fitBounds(bounds.pad(0.18), { maxZoom, animate: false }));
  });
  useEffect(() => {
    if (isFitted.current || !map || !places.length) return;
    // Set before the move and never reset, so places that arrive again, for example with photos,
    // don't undo the user's panning.
    isFitted.current = true;
    showAll();
  }, [map, places]);

  const view = communityPlaceView(selected);
  return map && view && <PlaceCard place={view} onClose={() => setPicked(null)} />;
}

/**
 * Carries the place itself, which the tap handler of usePins reads back from the pin.
 */
const pinOf = (place: CommunityPlace) => ({
  ...symbolPin,
  lat: place.lat,
  lng: place.lng,
  content: placeSymbolEmoji(place),
  color: unknownSymbolColor,
  tooltip: place.name || "Místo",
  zIndex: 500,
  place,
});

interface PlaceCardProps {
  place: NonNullable<ReturnType<typeof communityPlaceView>>;
  onClose: () => void;
}

function PlaceCard({ place, onClose }: PlaceCardProps) {
  const { name, address, communityListId, listEmoji, listTitle, photos, srcById } = place;
  const { isCurrent } = useMapPage();
  // Changes with the place but not when its photos or note fill in, so PlacePhotos is remounted
  // for another place and keeps its state for the same one. An example is "50,14|Kavárna".
  const key = `${place.lat},${place.lng}|${name}`;
  return (
    <MapPlaceCard
      variant="view"
      className="community-map-card"
      sheetKey={key}
      title={name}
      address={address}
      ariaLabel={`Místo ${name}`}
      onClose={onClose}
      headerExtra={
        <>
          {communityListId && (
            <button
              type="button"
              className="community-map-list"
              onClick={() => navigation.navigate("communityDetail", String(communityListId))}
            >
              {titleWithEmoji(listEmoji, listTitle || "Otevřít košík")}
              <ChevronRightIcon />
            </button>
          )}
          {place.isWithdrawn && <p className="community-map-withdrawn">{withdrawnMark}</p>}
        </>
      }
    >
      <MarkdownText text={place.note} />
      <PlacePhotos key={key} photos={photos} srcById={srcById} />
      <PlaceBriefPanel place={place} paused={!isCurrent} demand />
    </MapPlaceCard>
  );
}
