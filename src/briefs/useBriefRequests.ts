import { useEffect, useEffectEvent, useMemo, useRef, useState } from "react";
import { apiErrorText } from "../sync/apiErrors";
import {
  type BriefPlace,
  type BriefReply,
  getPlaceBrief,
  type PlaceBrief,
} from "../sync/calls/googlePlaces";
import { cancellableThen } from "../utils/cancellableThen";
import { hasHours } from "./hours";
import { hasBriefContent } from "./placeBrief";

interface BriefRequestOptions {
  /** While false no request starts, and running ones are abandoned. */
  active: boolean;
  mode: "plain" | "demand" | "staged";
  runHours: boolean;
  autoHours: boolean;
  onBrief?: (brief: PlaceBrief | null) => void;
}

interface BriefState {
  full: PlaceBrief | null;
  hours: PlaceBrief | null;
  probed: boolean;
  /** The hours request has had its answer, or has failed. */
  hoursAnswered: boolean;
  analysis: "notStarted" | "running" | "done";
  /** The server is still preparing an analysis. */
  pending: boolean;
  error: string;
}

const firstPollMs = 4000;
const nextPollMs = (ms: number) => Math.min(15_000, Math.round(ms * 1.4));

/** The requests for the brief of one place. The component that calls it is keyed by that place. */
export function useBriefRequests(
  { name, address, lat, lng }: BriefPlace,
  { active, mode, runHours, autoHours, onBrief }: BriefRequestOptions,
) {
  const place = useMemo(() => ({ name, address, lat, lng }), [name, address, lat, lng]);
  const [state, setState] = useState<BriefState>({
    full: null,
    hours: null,
    probed: false,
    hoursAnswered: false,
    analysis: mode === "plain" ? "running" : "notStarted",
    pending: false,
    error: "",
  });
  const update = (patch: Partial<BriefState>) => setState((before) => ({ ...before, ...patch }));
  const isStarted = state.analysis !== "notStarted";

  /** A reply without a brief never takes away the one on the screen. */
  const hold = (brief: PlaceBrief | null) => {
    if (!brief) return;
    update({ full: brief, ...(hasHours(brief) && { hours: brief }) });
  };

  const onProbe = useEffectEvent(({ brief, pending }: Partial<BriefReply>) => {
    update({ probed: true });
    if (mode === "demand") update({ pending: Boolean(pending && !brief) });
    else if (hasHours(brief)) update({ hours: brief });
    if (!brief || (mode === "staged" && !hasBriefContent(brief))) return;
    hold(brief);
    if (mode === "staged") update({ analysis: "running" });
    onBrief?.(brief);
  });
  const probes = active && !isStarted;
  useEffect(() => {
    if (!probes) return;
    return cancellableThen(getPlaceBrief(place, { cacheOnly: true }), onProbe, () => onProbe({}));
  }, [probes, place]);

  const onHours = useEffectEvent((hours: PlaceBrief | null, error = "") =>
    update({ hoursAnswered: true, hours, error }),
  );
  const needsHours =
    mode === "staged" && (runHours || autoHours) && !state.hoursAnswered && !hasHours(state.hours);
  const asksHours = active && needsHours && (runHours || state.probed);
  useEffect(() => {
    if (!asksHours) return;
    return cancellableThen(
      getPlaceBrief(place, { hoursOnly: true }),
      ({ brief }) => onHours(brief),
      (error) => onHours(null, apiErrorText(error)),
    );
  }, [asksHours, place]);

  // Only the request that the press itself sends is forced, not its repeat after a reconnection.
  const forceNext = useRef(false);
  const onAnalysis = useEffectEvent(({ brief, pending }: BriefReply) => {
    hold(brief);
    update({ analysis: "done", pending });
    onBrief?.(brief);
  });
  const onAnalysisFailure = useEffectEvent((error: unknown) =>
    update({ analysis: "done", error: apiErrorText(error) }),
  );
  const analyzes = active && state.analysis === "running";
  useEffect(() => {
    if (!analyzes) return;
    const force = forceNext.current;
    forceNext.current = false;
    return cancellableThen(getPlaceBrief(place, { force }), onAnalysis, onAnalysisFailure);
  }, [analyzes, place]);

  /** Whether to go on polling. While a new analysis is prepared, the cache holds the old one. */
  const onPoll = useEffectEvent(({ brief = null, pending = false }: Partial<BriefReply>) => {
    const goesOn = pending && (isStarted || !brief);
    update({ pending: goesOn });
    if (brief && !goesOn) {
      hold(brief);
      onBrief?.(brief);
    }
    return goesOn;
  });
  const polls = active && state.pending;
  useEffect(() => {
    if (!polls) return;
    let stop = () => {};
    const pollAfter = (ms: number) => {
      const timer = setTimeout(() => {
        stop = cancellableThen(
          getPlaceBrief(place, { cacheOnly: true }),
          (reply) => onPoll(reply) && pollAfter(nextPollMs(ms)),
          () => onPoll({}),
        );
      }, ms);
      stop = () => clearTimeout(timer);
    };
    pollAfter(firstPollMs);
    return () => stop();
  }, [polls, place]);

  return {
    ...state,
    needsHours,
    analyze(force = false) {
      forceNext.current = force;
      update({ analysis: "running", pending: false, error: "" });
    },
    retryHours: () => update({ hoursAnswered: false, hours: null, error: "" }),
  };
}
