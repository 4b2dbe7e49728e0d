import { useCallback, useEffect, useEffectEvent, useRef, useState } from "react";
import type { VicinityFilter } from "../../map/mapAtoms";
import { snapVicinityKm } from "../../map/vicinity";
import { appStore } from "../../state/appState";
import { networkAtom } from "../../state/network";
import { useAppState } from "../../state/useAppState";
import { serverTextOr } from "../../sync/apiErrors";
import {
  type CommunityArea,
  type CommunityList,
  type CommunitySort,
  getCommunityLists,
} from "../../sync/calls/community";
import { hasPlaceCoords } from "../../utils/geo";
import { lastShownListAtom } from "../useCommunityList";

const pageSize = 20;

/** The circle on the map limits the catalogue, whether or not the map applies it to its own pins. */
export function catalogueArea(vicinity: VicinityFilter | null): CommunityArea | null {
  if (!hasPlaceCoords(vicinity)) return null;
  return { lat: vicinity.lat, lng: vicinity.lng, radiusKm: snapVicinityKm(vicinity.km) };
}

const initial = {
  lists: [] as CommunityList[],
  hasMore: false,
  placesInArea: 0,
  loading: false,
  /** Whether any request has ended yet. */
  loaded: false,
  /** Of the first page. */
  error: null as string | null,
  /** Of a further page; the lists before it stay. */
  pageError: null as string | null,
};

/** The catalogue, page by page. Another search, order or area resets it. */
export function useCommunity(area: CommunityArea | null) {
  const isLogged = useAppState((state) => state.auth.mode === "logged");
  const [search, setSearch] = useState("");
  const [sort, setSort] = useState<CommunitySort>("newest");
  const [state, setState] = useState(initial);
  // Replaced on every reset, so that late replies can tell that they are outdated.
  const paging = useRef({ received: 0, inFlight: false });
  const { lat, lng, radiusKm } = area ?? {};

  const loadPage = useCallback(async () => {
    const run = paging.current;
    if (run.inFlight) return;
    run.inFlight = true;
    const skip = run.received;
    const finish = (change: (now: typeof initial) => Partial<typeof initial>) => {
      run.inFlight = false;
      if (run !== paging.current) return;
      setState((now) => ({ ...now, ...change(now), loading: false, loaded: true }));
    };
    setState((now) => ({ ...now, loading: true, error: null, pageError: null }));
    try {
      const query = { skip, take: pageSize, search, sort, lat, lng, radiusKm };
      const page = await getCommunityLists(query);
      run.received += page.lists.length;
      // An empty page that promises more would be requested in an endless loop.
      const hasMore = page.hasMore && page.lists.length > 0;
      finish(({ lists }) => {
        if (!skip) return { ...page, hasMore };
        // A new publication shifts the pages, so a list can come twice.
        const added = page.lists.filter(({ id }) => !lists.some((list) => list.id === id));
        return { lists: [...lists, ...added], hasMore };
      });
    } catch (error) {
      const text = serverTextOr("Komunitu se nepodařilo načíst")(error);
      finish(() => (skip ? { pageError: text } : { error: text }));
    }
  }, [search, sort, lat, lng, radiusKm]);

  useEffect(() => {
    if (isLogged) loadPage();
    else setState(initial);
    return () => {
      paging.current = { received: 0, inFlight: false };
    };
  }, [isLogged, loadPage]);

  const retry = useEffectEvent(() => {
    if (appStore.get(networkAtom).connected && (state.error || state.pageError)) loadPage();
  });
  useEffect(() => appStore.sub(networkAtom, () => retry()), []);

  useEffect(
    () =>
      appStore.sub(lastShownListAtom, () => {
        const shown = appStore.get(lastShownListAtom);
        const updated = (list: CommunityList) => (list.id === shown?.id ? shown : list);
        setState((now) => ({ ...now, lists: now.lists.map(updated) }));
      }),
    [],
  );

  return {
    ...state,
    isLogged,
    search,
    setSearch,
    sort,
    setSort,
    loadMore: () => state.hasMore && loadPage(),
  };
}

export type Catalogue = ReturnType<typeof useCommunity>;
