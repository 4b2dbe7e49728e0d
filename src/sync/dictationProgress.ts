import { isRecord } from "../utils/isRecord";

export interface DictationProgressEvent {
  phase: string;
  /** A whole number from 0 to 100. */
  percent: number;
}

type Listener = (event: DictationProgressEvent) => void;

const progressListeners = new Map<unknown, Set<Listener>>();

/** Follows the server's work on one dictation. Returns the function that unsubscribes. */
export function subscribeDictationProgress(progressId: string, listener: Listener): () => void {
  const listeners = progressListeners.get(progressId) ?? new Set();
  progressListeners.set(progressId, listeners.add(listener));
  return () => {
    if (listeners.delete(listener) && !listeners.size) progressListeners.delete(progressId);
  };
}

/** Takes the payload of the hub event "dictation.progress" as it came. */
export function dispatchDictationProgress(payload: unknown): void {
  if (!isRecord(payload)) return;
  const percent = Math.round(Number(payload.percent));
  const event = {
    phase: String(payload.phase ?? ""),
    percent: Number.isFinite(percent) ? Math.min(100, Math.max(0, percent)) : 0,
  };
  for (const listener of progressListeners.get(payload.progressId) ?? []) {
    try {
      listener(event);
    } catch (error) {
      console.warn("[dictationProgress] listener failed", error);
    }
  }
}
