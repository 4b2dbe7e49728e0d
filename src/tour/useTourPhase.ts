import { useAtomValue } from "jotai";
import { useEffect, useState, useSyncExternalStore } from "react";
import { getSandboxOwner, isSandboxOwner, subscribeSandboxOwner } from "../auth/sandboxOwner";
import { dataNoticeOpenAtom, isLegalRoute } from "../legal/consent";
import { useCurrentRoute } from "../shell/useCurrentRoute";
import { useAppState } from "../state/useAppState";
import { guideOpenAtom, guidesCompletedAtom } from "./guideAtoms";

const tourHoldMaxMs = 10_000;

/** "holding" lasts while the device's data are still being switched to the signed-in account. */
export function useTourPhase(): "hidden" | "holding" | "showing" {
  const { mode, user } = useAppState((state) => state.auth);
  const requested = useAtomValue(guideOpenAtom);
  const completed = useAtomValue(guidesCompletedAtom);
  const noticeOpen = useAtomValue(dataNoticeOpenAtom);
  const path = useCurrentRoute()?.path;
  const owner = useSyncExternalStore(subscribeSandboxOwner, getSandboxOwner);

  const due = !completed && mode !== "preview" && !noticeOpen && !isLegalRoute(path);
  const wanted = mode !== "none" && (requested || due);
  const hold = wanted && !requested && !isSandboxOwner(owner, user?.sub);

  const [holdExpired, setHoldExpired] = useState(false);
  useEffect(() => {
    if (!hold) return;
    const timer = setTimeout(() => setHoldExpired(true), tourHoldMaxMs);
    return () => {
      clearTimeout(timer);
      setHoldExpired(false);
    };
  }, [hold]);

  if (!wanted) return "hidden";
  return hold && !holdExpired ? "holding" : "showing";
}
