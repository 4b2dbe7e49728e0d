import { useAtomValue, useSetAtom } from "jotai";
import { useEffect, useLayoutEffect, useState } from "react";
import { useBusy } from "../../../state/busy";
import { splashShownAtom } from "../../../state/interfaceAtoms";
import { initialSyncDoneAtom } from "../../../sync/initialSync";
import { SplashCard } from "../../controls/SplashCard";
import { removeBootLoader } from "../start/removeBootLoader";
import "./splash.css";
import { useReturningUser } from "./useReturningUser";

const splashCardDelayMs = 600;
const splashGiveUpMs = 10_000;

/** Covers the app until the start-up merge ends or times out. */
export function SplashScreen() {
  const merged = useAtomValue(initialSyncDoneAtom);
  const returning = useReturningUser();
  const [cardShown, setCardShown] = useState(false);
  const [gaveUp, setGaveUp] = useState(false);
  const shown = !merged && !returning && !gaveUp;

  const setSplashShown = useSetAtom(splashShownAtom);
  useBusy(shown);
  useLayoutEffect(() => setSplashShown(shown), [setSplashShown, shown]);
  useLayoutEffect(removeBootLoader, []);
  useEffect(() => {
    if (!shown) return;
    const timers = [
      setTimeout(() => setCardShown(true), splashCardDelayMs),
      setTimeout(() => setGaveUp(true), splashGiveUpMs),
    ];
    return () => timers.forEach(clearTimeout);
  }, [shown]);

  if (!shown) return null;
  return (
    <div className="splash is-fixed" aria-hidden="true">
      {cardShown && <SplashCard />}
    </div>
  );
}
