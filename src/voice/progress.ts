import { useEffect, useState } from "react";
import { subscribeDictationProgress } from "../sync/dictationProgress";

const progressTickMs = 200;
const progressPhaseStep = 8;
const progressCap = 95;
const progressTimeConstantMs = 12_000;
const fakeProgressTickMs = 100;

/** Browsers offer `randomUUID` only on secure origins. */
export function newProgressId(): string {
  const random = () => Math.random().toString(36).slice(2, 10).padEnd(8, "0");
  return crypto.randomUUID?.() ?? `d${Date.now().toString(36)}${random()}`;
}

const phaseLabels = new Map([
  ["received", "Nahrávka doručena"],
  ["transcribing", "Přepisuji"],
  ["transcribed", "Přepsáno"],
  ["parsing", "Skládám položky"],
  ["done", "Hotovo"],
]);

function dictationPhaseLabel(phase: string, hasAudio: boolean): string {
  if (phase === "sending") return hasAudio ? "Odesílám nahrávku" : "Odesílám text";
  return phaseLabels.get(phase) ?? "Zpracovávám";
}

export interface ServerProgress {
  pct: number;
  label: string;
}

/** Exponential easing towards a target. */
const approach = (from: number, to: number, progress: number) =>
  Math.round(from + (to - from) * (1 - Math.exp(-progress)));

/** Turns the server's reports on one dictation at a time into a percentage that keeps creeping. */
export function createDictationProgress(report: (progress: ServerProgress | null) => void) {
  let stop = () => {};

  function end(): void {
    stop();
    report(null);
  }

  /** Returns the id to send with the request. */
  function begin({ hasAudio }: { hasAudio: boolean }): string {
    stop();
    const progressId = newProgressId();
    let shown = { pct: 2, label: dictationPhaseLabel("sending", hasAudio) };
    let floor = 0;
    let target = 18;
    let lastEventAt = Date.now();

    const unsubscribe = subscribeDictationProgress(progressId, ({ phase, percent }) => {
      floor = phase === "done" ? 100 : Math.max(floor, percent);
      target = Math.min(progressCap, floor + progressPhaseStep);
      lastEventAt = Date.now();
      shown = { pct: floor, label: dictationPhaseLabel(phase, hasAudio) };
      report(shown);
    });
    const timer = setInterval(() => {
      const pct = approach(floor, target, (Date.now() - lastEventAt) / progressTimeConstantMs);
      if (pct <= shown.pct) return;
      shown = { ...shown, pct };
      report(shown);
    }, progressTickMs);
    stop = () => {
      unsubscribe();
      clearInterval(timer);
    };
    report(shown);
    return progressId;
  }

  return { begin, end };
}

export function useDictationProgress() {
  const [progress, setProgress] = useState<ServerProgress | null>(null);
  const [controls] = useState(() => createDictationProgress(setProgress));
  useEffect(() => controls.end, [controls]);
  return { progress, ...controls };
}

/**
 * Estimates a percentage from the elapsed time, for work that the server does not report on. It
 * restarts with each `task` and is null without one.
 */
export function useFakeProgress(task: { expectedMs: number } | null | undefined): number | null {
  const [estimate, setEstimate] = useState({ task, pct: 0 });
  useEffect(() => {
    if (!task) return;
    const start = Date.now();
    const timer = setInterval(() => {
      const pct = approach(0, progressCap, (Date.now() - start) / task.expectedMs);
      setEstimate((last) => (last.task === task && last.pct === pct ? last : { task, pct }));
    }, fakeProgressTickMs);
    return () => clearInterval(timer);
  }, [task]);
  if (!task) return null;
  return estimate.task === task ? estimate.pct : 0;
}

export function expectedDictationMs(seconds: number, hasAudio: boolean): number {
  return hasAudio ? Math.min(75_000, 4500 + Math.max(seconds, 1) * 1800) : 4500;
}
