import { useAtomValue } from "jotai";
import { Sparkles } from "lucide-react";
import { useEffect, useEffectEvent } from "react";
import { useNow } from "../shell/useNow";
import type { BriefPlace, PlaceBrief } from "../sync/calls/googlePlaces";
import { hasHours } from "./hours";
import { OpenStatusLine, WeeklyHoursList } from "./hoursViews";
import { LoadingStatus } from "./LoadingStatus";
import { PlaceBriefCards } from "./PlaceBriefCards";
import "./PlaceBriefPanel.css";
import { formatBriefAge, hasBriefContent, placeBriefKey } from "./placeBrief";
import { noAccessNotes, placeDataAccessAtom } from "./placeDataAccess";
import { useBriefRequests } from "./useBriefRequests";

export type BriefPanelPhase = "idle" | "probing" | "hours" | "full";

interface PlaceBriefPanelProps {
  place: BriefPlace;
  /** No request starts, and the panel keeps what it shows. */
  paused?: boolean;
  /** The analysis waits for a press. Without this or `staged` it starts at once. */
  demand?: boolean;
  /** Opening hours first; the analysis after a press, or when the server has one stored. */
  staged?: boolean;
  /** Staged: requests the hours now. */
  runHours?: boolean;
  /** Staged: requests the hours when none are stored. */
  autoHours?: boolean;
  onBrief?: (brief: PlaceBrief | null) => void;
  /** Staged: what the panel has to show. */
  onPhase?: (phase: BriefPanelPhase) => void;
}

type Requests = ReturnType<typeof useBriefRequests>;

export function PlaceBriefPanel(props: PlaceBriefPanelProps) {
  return (
    <div className="brief-panel">
      <PanelOfPlace key={placeBriefKey(props.place)} {...props} />
    </div>
  );
}

function PanelOfPlace(props: PlaceBriefPanelProps) {
  const { place, paused, demand, staged, runHours = false, autoHours = false, onBrief } = props;
  const access = useAtomValue(placeDataAccessAtom);
  const isPossible = access === "granted" && placeBriefKey(place) !== null;
  const requests = useBriefRequests(place, {
    active: isPossible && !paused,
    mode: staged ? "staged" : demand ? "demand" : "plain",
    runHours,
    autoHours,
    onBrief,
  });

  const phase = isPossible ? phaseOf(requests) : "idle";
  const reportPhase = useEffectEvent((phase: BriefPanelPhase) => staged && props.onPhase?.(phase));
  useEffect(() => {
    reportPhase(phase);
  }, [phase]);

  if (access !== "granted") return <p className="brief-note">{noAccessNotes[access]}</p>;
  if (!isPossible) return null;
  if (requests.analysis !== "notStarted" || requests.full) {
    return <Analysis requests={requests} place={place} />;
  }
  if (staged) return <HoursFirst requests={requests} hoursWanted={runHours || autoHours} />;
  if (!requests.probed) return null;
  if (requests.pending) return <p className="brief-note">Připravuji rozbor…</p>;
  return <AnalyzeButton label="Analyzovat pomocí AI" requests={requests} />;
}

function phaseOf({ full, hours, probed, needsHours }: Requests): BriefPanelPhase {
  if (hasBriefContent(full)) return "full";
  if (hasHours(hours)) return "hours";
  return !probed || needsHours ? "probing" : "idle";
}

function AnalyzeButton({ label, requests }: { label: string; requests: Requests }) {
  return (
    <button type="button" className="btn brief-action" onClick={() => requests.analyze()}>
      <Sparkles />
      {label}
    </button>
  );
}

export function BriefFailure({ error, onRetry }: { error: string; onRetry: () => void }) {
  return (
    <>
      <p className="brief-error" role="alert">
        {error}
      </p>
      <button type="button" className="btn brief-action" onClick={onRetry}>
        Zkusit znovu
      </button>
    </>
  );
}

function HoursFirst({ requests, hoursWanted }: { requests: Requests; hoursWanted: boolean }) {
  const { hours, error, needsHours, retryHours } = requests;
  if (needsHours) return <LoadingStatus note="Zjišťuji otevírací dobu…" />;
  if (hours && hasHours(hours)) {
    return (
      <>
        <OpenStatusLine brief={hours} />
        <div className="pane brief-card">
          <WeeklyHoursList days={hours.hoursDays} hours={hours.hours} />
        </div>
        <AnalyzeButton label="Analyzovat místo" requests={requests} />
      </>
    );
  }
  if (!hoursWanted) return null;
  if (error) return <BriefFailure error={error} onRetry={retryHours} />;
  return (
    <>
      <p className="brief-note">Otevírací dobu se nepodařilo zjistit.</p>
      <AnalyzeButton label="Analyzovat místo" requests={requests} />
    </>
  );
}

function Analysis({ requests, place }: { requests: Requests; place: BriefPlace }) {
  const { full, hours, pending, error, analyze } = requests;
  const now = useNow(60_000);
  const isRunning = requests.analysis === "running";
  if (!full) {
    if (isRunning) return <LoadingStatus note="Analýza může chvíli trvat." />;
    if (pending) return <LoadingStatus note="Připravuji rozbor…" />;
    if (error) return <BriefFailure error={error} onRetry={() => analyze(true)} />;
  }
  const isBusy = isRunning || pending;
  const age = formatBriefAge(full?.cachedAt ?? "", now);
  const statusOf = full ?? hours;
  return (
    <>
      {statusOf && <OpenStatusLine brief={statusOf} />}
      <div className="brief-age">
        <span>{age ? `Rozbor ${age}` : isBusy && "Obnovuji…"}</span>
        <button
          type="button"
          className="btn btn--text"
          disabled={isBusy}
          onClick={() => analyze(true)}
        >
          Nový rozbor
        </button>
      </div>
      {error && <p className="brief-note">{error}</p>}
      <PlaceBriefCards brief={full} place={place} />
    </>
  );
}
