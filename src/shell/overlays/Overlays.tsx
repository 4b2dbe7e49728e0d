import { Celebration } from "./Celebration";
import { OverlayToast } from "./OverlayToast";

/** What lies above the pages of the newer desktop design. */
export default function Overlays() {
  return (
    <>
      <OverlayToast />
      <Celebration />
    </>
  );
}
