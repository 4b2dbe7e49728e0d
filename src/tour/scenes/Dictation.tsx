import { MicIcon, MicOffIcon } from "../../shell/icons";
import type { ItemCategory } from "../../state/types";
import { counted } from "../../utils/counted";
import { WaveBars } from "../../voice/recording/WaveBars";
import { CategoryGroup, type SampleItem } from "./CategoryGroup";
import { Scene } from "./parts";
import { type Beat, useSceneBeats } from "./sceneBeats";
import "./Dictation.css";

export type DictationBeat = Beat<{
  /** A fragment of the spoken text, with its own leading space or comma. */
  say: string;
  /** Shows one more item. */
  add: true;
  phase: "recording" | "processing" | "done" | "idle";
}>;

export const dictationEnd: DictationBeat[] = [
  { ms: 600, phase: "processing" },
  { ms: 900, phase: "done" },
  { ms: 1500, phase: "idle" },
];

interface DictationProps {
  active: boolean;
  beats: readonly DictationBeat[];
  category: ItemCategory | undefined;
  items: readonly SampleItem[];
  /** A second line under the result. */
  detail?: string;
}

/** The voice button listens, the words appear, and the recognised items fill a category. */
export function Dictation({ active, beats, category, items, detail }: DictationProps) {
  const passed = beats.slice(0, useSceneBeats(active, beats));
  const transcript = passed.map(({ say = "" }) => say).join("");
  const shown = items.slice(0, passed.filter(({ add }) => add).length);
  const phase = passed.findLast((beat) => beat.phase)?.phase ?? "recording";
  const seconds = Math.round(passed.reduce((sum, { ms }) => sum + ms, 0) / 1000);
  const busy = phase === "recording" || phase === "processing";

  return (
    <Scene className="dictation-scene" data-phase={phase}>
      {shown.length > 0 && <CategoryGroup category={category} items={shown} rowsEnter />}
      <div className="dictation-scene-dock">
        {busy && (
          <div className="scene-plate dictation-scene-tip">
            <p>{transcript || "Naslouchám… začni mluvit"}</p>
            <small>
              {phase === "processing" && "🤖 Zpracovávám"}
              <WaveBars />
              {phase === "recording" && `0:${String(seconds).padStart(2, "0")}`}
            </small>
          </div>
        )}
        {phase === "done" && (
          <div className="scene-plate dictation-scene-tip scene-pop">
            <p>✓ Hotovo · přidáno {counted(items.length, "položka", "položky", "položek")}</p>
            {detail && <small>{detail}</small>}
          </div>
        )}
        <span className={`scene-round scene-mic ${busy ? "scene-pulse" : ""}`}>
          {phase === "recording" ? <MicOffIcon /> : <MicIcon />}
        </span>
      </div>
    </Scene>
  );
}
