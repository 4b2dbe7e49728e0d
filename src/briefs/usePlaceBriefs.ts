import { useAtomValue } from "jotai";
import { useEffect, useEffectEvent, useState } from "react";
import { type BriefPlace, getPlaceBriefs, type PlaceBrief } from "../sync/calls/googlePlaces";
import { cancellableThen } from "../utils/cancellableThen";
import { placeBriefKey } from "./placeBrief";
import { placeDataAccessAtom } from "./placeDataAccess";

type BriefsByKey = Readonly<Record<string, PlaceBrief | null>>;

const noBriefs: BriefsByKey = {};

async function fetchBriefs(places: readonly BriefPlace[]): Promise<BriefsByKey> {
  const replies = await getPlaceBriefs(places);
  return Object.fromEntries(
    places.flatMap((place, index) => {
      const key = placeBriefKey(place);
      return key ? [[key, replies[index]?.brief ?? null]] : [];
    }),
  );
}

/**
 * The stored briefs of many places in one request, by `placeBriefKey`. Pass the places in stored
 * order: another order is another request.
 */
export function usePlaceBriefs(places: readonly BriefPlace[]) {
  const signature = places.map(placeBriefKey).join(";");
  const isWanted = useAtomValue(placeDataAccessAtom) === "granted" && signature !== "";
  const [answer, setAnswer] = useState({ signature: "", byKey: noBriefs });
  const fetchCurrent = useEffectEvent(() => fetchBriefs(places).catch(() => noBriefs));

  useEffect(() => {
    if (!isWanted) return;
    return cancellableThen(fetchCurrent(), (byKey) => setAnswer({ signature, byKey }));
  }, [isWanted, signature]);

  const isAnswered = answer.signature === signature;
  return { byKey: isAnswered ? answer.byKey : noBriefs, loading: isWanted && !isAnswered };
}
