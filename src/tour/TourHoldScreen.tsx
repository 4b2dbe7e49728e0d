import { SplashCard } from "../shell/controls/SplashCard";
import { useBusy } from "../state/busy";
import { TourLayer } from "./TourLayer";

export default function TourHoldScreen() {
  useBusy(true);
  return (
    <TourLayer aria-busy aria-hidden>
      <SplashCard />
    </TourLayer>
  );
}
