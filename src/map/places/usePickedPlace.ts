import { useRef, useState } from "react";
import type { ItemPlace, PickedPlace } from "../../lists/placeParts";
import { type MapyPlace, reverseMapyPlace } from "../../sync/calls/mapy";
import { withDeadline } from "../../utils/deadline";
import { formatCoordinates, isPoint, type Point } from "../../utils/geo";
import { placeDisplayName } from "../foundPlaces";

const lookupDeadlineMs = 12_000;

function addressText(place: MapyPlace): string {
  const name = placeDisplayName(place);
  if (!place.address) return name;
  return place.address.startsWith(name) ? place.address : `${name}, ${place.address}`;
}

interface Choice {
  place: PickedPlace;
  /** Stays at the tap when the lookup answers with a point beside it. */
  pin: Point;
  lookingUp: boolean;
}

const choiceOf = ({ lat, lng }: Point, addr?: string | null, lookingUp = false): Choice => ({
  place: { addr: addr || formatCoordinates({ lat, lng }), lat, lng },
  pin: { lat, lng },
  lookingUp,
});

/** What is chosen in the place picker. The address of a tap counts only until the next choice. */
export function usePickedPlace(start: ItemPlace | null | undefined) {
  const [choice, setChoice] = useState(() => (isPoint(start) ? choiceOf(start, start.addr) : null));
  const latest = useRef(choice);
  const choose = (next: Choice) => {
    latest.current = next;
    setChoice(next);
  };

  async function pickPoint(point: Point): Promise<void> {
    const tapped = choiceOf(point, null, true);
    choose(tapped);
    const lookup = withDeadline(reverseMapyPlace(point), lookupDeadlineMs, "ReverseMapyPlace");
    const found = await lookup.catch(() => null);
    if (latest.current !== tapped) return;
    const { place } = found ? choiceOf(isPoint(found) ? found : point, addressText(found)) : tapped;
    choose({ place, pin: tapped.pin, lookingUp: false });
  }

  const pickFound = (found: MapyPlace) => choose(choiceOf(found, addressText(found)));
  return { choice, pickPoint, pickFound };
}
