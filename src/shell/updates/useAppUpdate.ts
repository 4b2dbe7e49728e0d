import { useAtomValue } from "jotai";
import { useEffect, useRef } from "react";
import { installUpdate, postponeUpdate } from "./installUpdate";
import { updatePostponedAtom, updateReleaseAtom, updateRunAtom } from "./updateAtoms";
import { logUpdateStep, updateLog } from "./updateLog";
import {
  currentOffer,
  isPostponed,
  type UpdateOffer,
  type UpdatePostponement,
} from "./updateOffers";
import { watchForUpdates } from "./watchForUpdates";

/** Checks for updates while mounted, and provides the prompt's state and actions. */
export function useAppUpdate() {
  const run = useAtomValue(updateRunAtom);
  const release = useAtomValue(updateReleaseAtom);
  const postponed = useAtomValue(updatePostponedAtom);
  const offer = currentOffer(release, run.channel, run.installedCode);
  const snoozed = offer !== null && isPostponed(offer, postponed, Date.now());
  const update = snoozed ? null : offer;

  useEffect(() => {
    if (!run.channel) return;
    const controller = new AbortController();
    watchForUpdates(run.channel, controller.signal);
    return () => controller.abort();
  }, [run.channel]);
  useOfferLog(offer, snoozed, postponed);

  return {
    ...run,
    update,
    mandatory: offer?.mandatory ?? false,
    install: () => update && installUpdate(update),
    postpone: () => update && postponeUpdate(update),
  };
}

function useOfferLog(
  offer: UpdateOffer | null,
  snoozed: boolean,
  postponed: UpdatePostponement | null,
): void {
  const lastCode = useRef<number>(undefined);
  const { versionCode, versionName, mandatory, channel = "sideload" } = offer ?? {};
  useEffect(() => {
    if (versionCode === undefined) return;
    const flags = `channel=${channel} mandatory=${mandatory} snoozed=${snoozed}`;
    updateLog("offer", versionName, flags, `postponed=${JSON.stringify(postponed)}`);
    if (lastCode.current === versionCode) return;
    lastCode.current = versionCode;
    const state = `kanál=${channel} povinná=${mandatory} odložená=${snoozed}`;
    logUpdateStep("offer", versionName, state);
  }, [versionCode, versionName, channel, mandatory, snoozed, postponed]);
}
