import { framePart } from "../../framePart";

/** Lazy-loaded together with the recorder, so that a tap starts recording at once. */
export const VoiceButton = framePart("FabVoice", () => import("../../../voice/button/FabVoice"));
