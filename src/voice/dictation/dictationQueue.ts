import { atom } from "jotai";
import { appStore } from "../../state/appState";
import { accountAtom } from "../account";
import { expectedDictationMs } from "../progress";
import type { VoiceIntakeResult } from "../recording/useVoiceIntake";
import { dropPreviews, holdPreviews, isRecording, previewDishes, previewPlaces } from "./previews";
import {
  type DictationContext,
  type DictationJob,
  type DictationOutcome,
  processDictationJob,
} from "./processDictationJob";
import {
  clearResultLine,
  dictationSummaryText,
  type ResultLine,
  showResultLine,
  showResultToast,
} from "./resultLine";

/* The queue outlives the voice button, which exists only on some pages and in one layout at a time. */

export interface DictationQueue {
  /** The first one is being processed. */
  jobs: readonly DictationJob[];
  /** Jobs finished since the queue was last empty. */
  done: number;
  /** A recording has ended and is about to become a job. */
  stopping: boolean;
}

const emptyQueue: DictationQueue = { jobs: [], done: 0, stopping: false };

export const dictationQueueAtom = atom(emptyQueue);

const queue = () => appStore.get(dictationQueueAtom);
const update = (patch: Partial<DictationQueue>) =>
  appStore.set(dictationQueueAtom, { ...queue(), ...patch });
const isWorking = () => queue().stopping || queue().jobs.length > 0;

let isDraining = false;
let batch: DictationContext["batch"] = { listId: null };

appStore.sub(accountAtom, () => {
  appStore.set(dictationQueueAtom, emptyQueue);
  dropPreviews();
  clearResultLine();
});

/** The batch of a recording that starts now: a new one, unless earlier dictations are under way. */
export function currentBatch(): DictationContext["batch"] {
  if (!isWorking()) batch = { listId: null };
  return batch;
}

/** Queues a recording once it has stopped. */
export async function queueDictation(
  stop: Promise<VoiceIntakeResult>,
  ctx: DictationContext,
  seconds: number,
): Promise<void> {
  update({ stopping: true });
  // A tap meanwhile starts the next recording right after the stop.
  const transcripts = await stop.finally(holdPreviews());
  // The queue was dropped meanwhile.
  if (!queue().stopping) return;
  const expectedMs = expectedDictationMs(seconds, transcripts.audio !== null);
  update({ jobs: [...queue().jobs, { transcripts, ctx, expectedMs }], stopping: false });
  await drainDictationQueue();
}

async function drainDictationQueue(): Promise<void> {
  if (isDraining) return;
  isDraining = true;
  for (let [job] = queue().jobs; job; [job] = queue().jobs) {
    const outcome = await processDictationJob(job);
    const [first, ...jobs] = queue().jobs;
    if (first !== job) continue;
    update({ jobs, done: jobs.length ? queue().done + 1 : 0 });
    showDictationResult(outcome);
  }
  isDraining = false;
}

function showDictationResult(outcome: DictationOutcome): void {
  // The next dictation occupies the bubble above the button.
  const isBusy = isWorking() || isRecording();
  const show: (line: ResultLine) => void = isBusy ? showResultToast : showResultLine;
  switch (outcome.kind) {
    case "dishes":
      clearResultLine();
      previewDishes(outcome.pending);
      break;
    case "places":
      clearResultLine();
      previewPlaces(outcome.places);
      break;
    case "failure":
      show({ text: outcome.text });
      break;
    case "message":
      show({ text: `✓ ${outcome.text}`, hideAfterMs: 2200 });
      break;
    case "items":
      show({
        text:
          dictationSummaryText(outcome) ??
          (isBusy ? "Nerozpoznal jsem žádné položky" : outcome.status),
        hideAfterMs: outcome.added || outcome.updated ? 1500 : 5000,
      });
      break;
    case "toasted":
      break;
  }
}
