import { useLayoutEffect } from "react";
import { useBusy } from "../../../state/busy";
import { SplashCard } from "../../controls/SplashCard";
import { removeBootLoader } from "../start/removeBootLoader";
import "./splash.css";

/** Shown while the sign-in callback is processed. */
export function Splash() {
  useBusy(true);
  useLayoutEffect(removeBootLoader, []);
  // On a repeated start in this tab the card would only flash.
  const repeated = document.documentElement.dataset.booted === "1";
  return (
    <div className="splash is-fixed" aria-hidden="true">
      {!repeated && <SplashCard />}
    </div>
  );
}
