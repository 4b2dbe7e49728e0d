import { framePart } from "../../framePart";
import type { PageContext } from "../../navigation/pageContext";

const FabVoice = framePart("FabVoice", () => import("../../../voice/button/FabVoice"));

/** Lazy-loaded together with the recorder, so that a tap starts recording at once. */
export function VoiceButton({ page }: { page: PageContext }) {
  return <FabVoice page={page} />;
}
