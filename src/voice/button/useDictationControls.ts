import { useAtomValue } from "jotai";
import { useEffect, useEffectEvent, useLayoutEffect, useRef } from "react";
import { useHaptics } from "../../shell/haptics/useHaptics";
import { watchRoute } from "../../shell/navigation/mainView";
import type { PageContext } from "../../shell/navigation/pageContext";
import { isModalRoute } from "../../shell/routes/routeRecord";
import { appStateAtom, appStore } from "../../state/appState";
import { findList } from "../../state/listModel/listRecords";
import { voiceAtom } from "../../state/prefs";
import { currentBatch, dictationQueueAtom, queueDictation } from "../dictation/dictationQueue";
import { useHoldPreviews } from "../dictation/previews";
import type { DictationContext } from "../dictation/processDictationJob";
import { clearResultLine } from "../dictation/resultLine";
import { syncStatusAtom } from "../dictation/voiceCartSync";
import { useVoiceIntake } from "../recording/useVoiceIntake";

/** The list whose items, map or calendar the page shows. */
export function dictationTargetListId(page: PageContext): string | null {
  const id = page.list?.listId ?? page.switchListId ?? page.calendarListId;
  return findList(appStore.get(appStateAtom), id)?.id ?? null;
}

function contextOf({ path, recipeId, isPlainMap: inMap }: PageContext) {
  const inRecipe = path === "/recipes" || recipeId !== null;
  const appControl = !inRecipe && !inMap && appStore.get(voiceAtom).mode === "app";
  return { inRecipe, recipeDetailId: recipeId, inMap, appControl };
}

type Recording = Pick<DictationContext, "targetListId" | "batch"> & { startedAt: number };

/** Starts and ends the recordings of the voice button, and hands each to the queue. */
export function useDictationControls(page: PageContext, pushToTalk: boolean) {
  const intake = useVoiceIntake();
  const { stopping } = useAtomValue(dictationQueueAtom);
  const haptics = useHaptics();
  const recording = useRef<Recording | null>(null);
  const startsAfterStop = useRef(false);
  const { inRecipe, inMap, appControl } = contextOf(page);
  useHoldPreviews(intake.recording);

  function start(): void {
    if (recording.current) return;
    startsAfterStop.current = appStore.get(dictationQueueAtom).stopping;
    if (startsAfterStop.current) return;
    clearResultLine();
    appStore.set(syncStatusAtom, "🎙️ poslouchám…");
    const targetListId = inRecipe || inMap || appControl ? null : dictationTargetListId(page);
    recording.current = { targetListId, batch: currentBatch(), startedAt: Date.now() };
    intake.start();
  }

  function finish(): void {
    startsAfterStop.current = false;
    if (!recording.current) return;
    const { startedAt, ...target } = recording.current;
    recording.current = null;
    const seconds = Math.floor((Date.now() - startedAt) / 1000);
    queueDictation(intake.stop(), { ...contextOf(page), ...target }, seconds);
  }

  const onStopped = useEffectEvent(() => startsAfterStop.current && start());
  useEffect(() => {
    if (!stopping) onStopped();
  }, [stopping]);

  // The microphone is never on out of sight: when the button goes or a sheet covers it, the
  // recording ends as by a tap. A layout effect, to come before the intake's own cleanup.
  const onHidden = useEffectEvent(finish);
  useLayoutEffect(() => {
    const unwatch = watchRoute(({ currentRoute }) => isModalRoute(currentRoute) && onHidden());
    return () => {
      unwatch();
      onHidden();
    };
  }, []);

  const { micLive } = intake;
  useEffect(() => {
    if (!micLive) return;
    if (pushToTalk) haptics.startPulse();
    else haptics.doubleImpact();
    return haptics.stopPulse;
  }, [micLive, pushToTalk, haptics]);

  return { intake, start, finish, isForList: !inRecipe && !inMap };
}
