import { useLayoutEffect } from "react";
import { useBusy } from "../../../state/busy";
import { SplashCard } from "../../controls/SplashCard";
import { removeBootLoader } from "../start/removeBootLoader";
import "./splash.css";

/** Stands while the browser comes back from signing in. */
export function Splash() {
  useBusy(true);
  useLayoutEffect(removeBootLoader, []);
  // In a tab that has started before, the card would only flash.
  const repeated = document.documentElement.dataset.booted === "1";
  return (
    <div className="splash is-fixed" aria-hidden="true">
      {!repeated && <SplashCard />}
    </div>
  );
}
