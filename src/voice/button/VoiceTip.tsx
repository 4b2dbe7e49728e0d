import { useAtomValue } from "jotai";
import { useEffect, useState } from "react";
import { clearResultLine, resultLineAtom } from "../dictation/resultLine";
import { dictationStatusAtom } from "../dictation/voiceCartSync";
import { LevelBars } from "../recording/LevelBars";
import { Transcript } from "../recording/Transcript";
import type { VoiceIntake } from "../recording/useVoiceIntake";
import { recordingText } from "../voiceTexts";

interface VoiceTipProps {
  intake: VoiceIntake;
  /** The status of list dictations says nothing about a recipe or a place. */
  showsStatus: boolean;
}

/** The bubble above the button. The live region is always there, or its first text would be missed. */
export function VoiceTip({ intake, showsStatus }: VoiceTipProps) {
  const status = useAtomValue(dictationStatusAtom);
  return (
    <div className="voice-live" aria-live="polite">
      {intake.recording ? (
        <div className="voice-tip is-recording">
          <Transcript text={recordingText(intake, "Nahrávám… přepis bude po dokončení")} />
          <div className="voice-tip__foot">
            <LevelBars />
            <ElapsedTime />
            {showsStatus && <span className="voice-tip__status">{status}</span>}
          </div>
        </div>
      ) : (
        <Result />
      )}
    </div>
  );
}

function Result() {
  const line = useAtomValue(resultLineAtom);
  if (!line) return null;
  if (!line.hideAfterMs) {
    return (
      <button type="button" className="voice-tip is-error" onClick={clearResultLine}>
        {line.text}
      </button>
    );
  }
  return (
    <div className="voice-tip">
      {line.text}
      {line.detail && <p className="voice-tip__foot">{line.detail}</p>}
    </div>
  );
}

const formatMinSec = (seconds: number) =>
  `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, "0")}`;

function ElapsedTime() {
  const [seconds, setSeconds] = useState(0);
  useEffect(() => {
    const start = Date.now();
    const timer = setInterval(() => setSeconds(Math.floor((Date.now() - start) / 1000)), 250);
    return () => clearInterval(timer);
  }, []);
  return (
    <span role="timer" aria-live="off">
      {formatMinSec(seconds)}
    </span>
  );
}
