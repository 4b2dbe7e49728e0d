import { framePart } from "../shell/framePart";
import { useTourPhase } from "./useTourPhase";

const TourHoldScreen = framePart("TourHoldScreen", () => import("./TourHoldScreen"));
const Tour = framePart("Tour", () => import("./Tour"));

/** Only this decision is in the first load. */
export function OnboardingCarousel() {
  const phase = useTourPhase();
  if (phase === "holding") return <TourHoldScreen />;
  return phase === "showing" && <Tour />;
}
