import { framePart } from "../../framePart";
import type { PageContext } from "../../navigation/pageContext";

const FabVoice = framePart("FabVoice", () => import("../../../voice/button/FabVoice"));

/** Loads apart from the bar and brings the recorder along, so that a tap starts it at once. */
export function VoiceButton({ page }: { page: PageContext }) {
  return <FabVoice page={page} />;
}
