import { afterPaint } from "../../../utils/afterPaint";
import { framePart } from "../../framePart";

/** Loads after the first paint, together with the recorder, so that a tap starts recording at once. */
export const VoiceButton = framePart("FabVoice", async () => {
  await new Promise<void>(afterPaint);
  return import("../../../voice/button/FabVoice");
});
