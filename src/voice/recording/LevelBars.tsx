import { useAtomValue } from "jotai";
import { micLevelAtom } from "./useVoiceIntake";
import { WaveBars } from "./WaveBars";

/** Follows the microphone. The device's recognizer reports no level; the bars then just wave. */
export function LevelBars() {
  return <WaveBars level={useAtomValue(micLevelAtom)} />;
}
