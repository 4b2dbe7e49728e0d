/*
 * Loads the briefs for a list's places and keeps asking while a place without a brief is still
 * being prepared. The effect runs a chain of poll and schedule: a reply with something pending, or
 * a passing failure, sets the next timer, and a refusal ends the chain. refreshPlace renews a
 * single place beside that chain and restarts it through resumePolling if the renewal isn't ready.
 * Both write to byId, and the renewed ref keeps a poll from overwriting the place being renewed.
 */
import { useAtomValue } from "jotai";
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { placeDataAccessAtom } from "../../briefs/placeDataAccess";
import { useIsCurrentPage } from "../../shell/navigation/useIsCurrentPage";
import { appStore } from "../../state/appState";
import { networkAtom } from "../../state/network";
import { apiErrorText, isRefusal } from "../../sync/apiErrors";
import type { CommunityPlace } from "../../sync/calls/community";
import { type BriefReply, getPlaceBrief, getPlaceBriefs } from "../../sync/calls/googlePlaces";
import { isPoint } from "../../utils/geo";

const firstWaitMs = 4000;
/**
 * The waits run 4000, 5600, 7840 and 10976 ms, then stay at 15000.
 */
const waitGrowth = 1.4;
const longestWaitMs = 15_000;

const noBrief: BriefReply = { brief: null, pending: false, refreshAvailableAt: "" };

/** A stored brief is shown while the server prepares a newer one. */
const entryOf = (reply = noBrief) => ({ ...reply, pending: reply.pending && !reply.brief });

/** The briefs of a public list's places, polled for as long as the server is preparing any. */
export function useCommunityPlaceBriefs(places: readonly CommunityPlace[]) {
  const hasAccess = useAtomValue(placeDataAccessAtom) === "granted";
  // Turning false runs the effect's cleanup, which stops the polling; turning true again starts
  // with an immediate poll.
  const canFetch = useIsCurrentPage() && hasAccess;
  // The server refuses the whole request for one place without coordinates.
  const located = places.filter(isPoint);
  // A string as dependency restarts the effect when the ids change, not whenever the parent passes
  // a new array with the same places.
  const placeIds = located.map(({ id }) => id).join();
  const currentPlaces = useEffectEvent(() => located);
  /** No entry until the first reply. */
  const [byId, setById] = useState<Record<number, BriefReply>>({});
  const [notes, setNotes] = useState<Record<number, string>>({});
  const [refreshingId, setRefreshingId] = useState<number | null>(null);
  // A ref, so that a poll and a second tap see the renewal at once, without waiting for a render.
  const renewed = useRef<number | null>(null);
  const resumePolling = useRef(() => {});

  useEffect(() => {
    if (!canFetch || !placeIds) return;
    let stopped = false;
    let waitMs = firstWaitMs;
    let timer: ReturnType<typeof setTimeout> | undefined;

    // Clears the earlier timer first, so a resumed chain doesn't run beside the old one.
    function schedule(): void {
      clearTimeout(timer);
      timer = setTimeout(poll, waitMs);
      waitMs = Math.min(longestWaitMs, Math.round(waitMs * waitGrowth));
    }

    async function poll(): Promise<void> {
      const requested = currentPlaces();
      // Rebuilds the whole record from the requested places, which drops entries of places no
      // longer listed. Replies are matched by position, so the requested order must not change in
      // between.
      const show = (entry: (index: number, known?: BriefReply) => BriefReply) =>
        setById((known) =>
          Object.fromEntries(
            requested.map(({ id }, index) => [
              id,
              (id === renewed.current && known[id]) || entry(index, known[id]),
            ]),
          ),
        );
      try {
        const replies = (await getPlaceBriefs(requested)).map(entryOf);
        if (stopped) return;
        show((index) => replies[index] ?? noBrief);
        // entryOf has cleared the flag of places with a stored brief, so those don't keep the
        // polling alive.
        if (replies.some(({ pending }) => pending)) schedule();
      } catch (error) {
        if (stopped) return;
        // Briefs already shown stay; clearing pending ends the waiting state, since no further
        // poll will come.
        if (isRefusal(error)) show((_, known = noBrief) => ({ ...known, pending: false }));
        else schedule();
      }
    }

    // The ref outlives the effect run that set it, hence the check for stopped.
    resumePolling.current = () => {
      waitMs = firstWaitMs;
      if (!stopped) schedule();
    };
    poll();
    return () => {
      stopped = true;
      clearTimeout(timer);
    };
  }, [canFetch, placeIds]);

  async function refreshPlace(place: CommunityPlace): Promise<void> {
    // One renewal at a time, for all places together; further calls are ignored until it ends.
    if (renewed.current !== null) return;
    const setNote = (note: string) => setNotes((known) => ({ ...known, [place.id]: note }));
    renewed.current = place.id;
    setRefreshingId(place.id);
    setNote("");
    try {
      const entry = entryOf(await getPlaceBrief(place, { weeklyRefresh: true }));
      setById((known) => ({ ...known, [place.id]: entry }));
      if (entry.pending) resumePolling.current();
    } catch (error) {
      setNote(apiErrorText(error, appStore.get(networkAtom).connected));
    }
    // Reached after a failure as well, or no place could be renewed again.
    renewed.current = null;
    setRefreshingId(null);
  }

  return { byId, notes, refreshingId, refreshPlace };
}
