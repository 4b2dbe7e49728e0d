import { useEffect, useState } from "react";
import { appStore } from "../../state/appState";
import { voiceAtom } from "../../state/prefs";
import { speechLanguageTag } from "../speechLanguages";
import { type Heard, type Recognition, startRecognition } from "./recognition";

const nothingHeard: Heard = { transcript: "", error: null };

function createControls(report: (update: (heard: Heard) => Heard) => void) {
  let running: Recognition | undefined;
  let runs = 0;

  /** Resolves to the final transcript; to an empty one if nothing was running. */
  async function stop(): Promise<Heard> {
    const recognition = running;
    running = undefined;
    return recognition?.stop() ?? nothingHeard;
  }

  /** Stops, and forgets what was heard, trailing words included. */
  function reset(): void {
    stop();
    runs++;
    report(() => nothingHeard);
  }

  function start(): void {
    reset();
    const run = runs;
    const update = (patch: Partial<Heard>) => {
      if (run === runs) report((heard) => ({ ...heard, ...patch }));
    };
    running = startRecognition({
      lang: speechLanguageTag(appStore.get(voiceAtom).language),
      onResult: (transcript) => update({ transcript }),
      onError: (error) => update({ error }),
    });
  }

  return { start, stop, reset };
}

/** On-device recognition in the user's dictation language, with its growing transcript. */
export function useSpeechRecognition() {
  const [heard, setHeard] = useState(nothingHeard);
  const [controls] = useState(() => createControls(setHeard));
  useEffect(() => controls.reset, [controls]);
  return { ...heard, controls };
}
