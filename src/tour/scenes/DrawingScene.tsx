import {
  Check,
  Eraser,
  Eye,
  EyeOff,
  History,
  Layers,
  Pen,
  PenLine,
  Redo2,
  Type,
  Undo2,
  X,
} from "lucide-react";
import { type ReactNode, useId } from "react";
import { cafe, castle, Pin, placedAt, SketchMap } from "./mapParts";
import { Reveal, Scene } from "./parts";
import { type Beat, type SceneProps, useSceneState } from "./sceneBeats";
import "./DrawingScene.css";

const inks = {
  red: "#e5484d",
  blue: "#2f7fe6",
  green: "#2fa463",
  orange: "#f08c1e",
  purple: "#8b5cc7",
  ink: "#1c2433",
};
const widthDots = [4, 6, 9, 13];
const handles = { move: "✥", rotate: "⟳", scale: "⤡", delete: "🗑" };
/** The steps of the drawing's history. */
const [lineStep, loopStep, cutStep, textStep] = [1, 2, 3, 4];

interface State {
  press?: boolean;
  on?: boolean;
  history?: boolean;
  /** How many history steps exist, and up to which one they are shown. */
  steps: number;
  view: number;
  popover?: "style" | "layers" | null;
  color: keyof typeof inks;
  width: "thin" | "thick";
  tool: "pen" | "eraser" | "text";
  editor?: boolean;
  text?: string;
  rot: number;
  size?: "normal" | "big";
  moved?: boolean;
  handle?: keyof typeof handles | null;
  tripHidden?: boolean;
}

const initial: State = { steps: 0, view: 4, color: "red", width: "thin", tool: "pen", rot: 0 };
const beats: Beat<State>[] = [
  { ms: 600, press: true },
  { ms: 350, on: true },
  { ms: 500, steps: lineStep },
  { ms: 1100, popover: "style" },
  { ms: 700, color: "blue", width: "thick" },
  { ms: 600, popover: null, steps: loopStep },
  { ms: 1100, tool: "eraser" },
  { ms: 400, steps: cutStep },
  { ms: 1000, tool: "text", editor: true, text: "Sraz" },
  { ms: 450, text: "Sraz u hradu" },
  { ms: 650, rot: -14, handle: "rotate" },
  { ms: 700, size: "big", handle: "scale" },
  { ms: 700, moved: true, handle: "move" },
  { ms: 700, editor: false, handle: null, steps: textStep },
  { ms: 600, popover: "layers" },
  { ms: 800, tripHidden: true },
  { ms: 1000, tripHidden: false },
  { ms: 700, popover: null, history: true },
  { ms: 800, view: loopStep },
  { ms: 1000, view: cutStep },
  { ms: 700, view: textStep },
  { ms: 1400 },
];

export default function DrawingScene({ active }: SceneProps) {
  const state = useSceneState(active, initial, beats);
  const { press, on, history = false, text, editor } = state;
  const step = Math.min(state.steps, state.view);
  return (
    <Scene className="drawing-scene" aria-hidden>
      <SketchMap />
      <Ink {...state} step={step} />
      <Pin at={{ x: 30, y: 62 }} color={cafe.color}>
        {cafe.emoji}
      </Pin>
      <Pin at={{ x: 72, y: 62 }} color={castle.color}>
        {castle.emoji}
      </Pin>
      {text && (editor || step >= textStep) && <TextLabel {...state} />}
      <Reveal on={!on} className="scene-plate drawing-scene-launch">
        <Tool on={press}>
          <PenLine />
        </Tool>
      </Reveal>
      <Toolbar {...state} />
      <Reveal on={history} className="scene-plate drawing-scene-history">
        <Undo2 />
        <span className="scene-slider" style={{ "--value": `${(step / textStep) * 100}%` }}>
          <i />
        </span>
        <Redo2 />
        <b>{step === textStep ? "Teď" : `${step}/${textStep}`}</b>
        <X />
      </Reveal>
    </Scene>
  );
}

function Ink({ step, tool, tripHidden }: State & { step: number }) {
  const maskId = useId();
  return (
    <svg className="drawing-scene-ink" viewBox="0 0 360 290" fill="none" aria-hidden="true">
      <mask id={maskId} maskUnits="userSpaceOnUse" x="0" y="0" width="360" height="290">
        <rect width="360" height="290" fill="#fff" />
        <path
          className="drawing-scene-cut"
          d="M140 160 166 206"
          pathLength={1}
          stroke="#000"
          strokeWidth="22"
          data-drawn={step >= cutStep}
        />
      </mask>
      <path
        d="M108 180c12 22 28 18 44 4s30-20 44-4 34 20 63 0"
        pathLength={1}
        stroke={inks.red}
        strokeWidth="4"
        mask={`url(#${maskId})`}
        data-drawn={step >= lineStep}
      />
      <path
        d="M262 143c-26-2-42 16-41 38s20 37 42 35 38-19 36-39-16-33-37-34z"
        pathLength={1}
        stroke={inks.blue}
        strokeWidth="8"
        opacity={tripHidden ? 0 : 1}
        data-drawn={step >= loopStep}
      />
      {tool === "eraser" && <circle cx="140" cy="160" r="9" data-moved={step >= cutStep} />}
    </svg>
  );
}

function TextLabel({ text, editor, rot, size, moved, handle }: State) {
  const style = {
    ...placedAt(moved ? { x: 38, y: 30 } : { x: 44, y: 36 }),
    rotate: `${rot}deg`,
    fontSize: size === "big" ? 20 : 15,
    color: inks.blue,
  };
  return (
    <b className="drawing-scene-text" style={style} data-editing={editor}>
      {text}
      {editor &&
        Object.entries(handles).map(([name, glyph]) => (
          <span key={name} className="scene-round" data-handle={name} data-on={name === handle}>
            {glyph}
          </span>
        ))}
    </b>
  );
}

function Toolbar({ on = false, tool, color, width, popover, history, tripHidden }: State) {
  const dot = width === "thick" ? 13 : 4;
  return (
    <>
      <Reveal on={on} className="scene-plate drawing-scene-toolbar">
        <Tool on={tool === "pen"}>
          <Pen />
        </Tool>
        <Tool on={tool === "eraser"}>
          <Eraser />
        </Tool>
        <Tool on={tool === "text"}>
          <Type />
        </Tool>
        <hr />
        <Tool on={popover === "style"}>
          <Dot size={dot + 4} color={inks[color]} />
        </Tool>
        <Tool on={popover === "layers"}>
          <Layers />
        </Tool>
        <Tool on={history}>
          <History />
        </Tool>
        <span className="scene-round drawing-scene-done">
          <Check />
        </span>
      </Reveal>
      <Reveal on={popover === "style"} className="scene-plate drawing-scene-popover">
        <div>
          {Object.entries(inks).map(([name, ink]) => (
            <Tool key={name} on={name === color}>
              <Dot size={18} color={ink} />
            </Tool>
          ))}
        </div>
        <div>
          {widthDots.map((size) => (
            <Tool key={size} on={size === dot}>
              <Dot size={size} color="currentcolor" />
            </Tool>
          ))}
        </div>
      </Reveal>
      <Reveal on={popover === "layers"} className="scene-plate drawing-scene-layers">
        <p data-on>
          <Eye /> Vrstva 1
        </p>
        <p data-hidden={tripHidden}>{tripHidden ? <EyeOff /> : <Eye />} Výlet</p>
        <p>+ Nová vrstva</p>
      </Reveal>
    </>
  );
}

function Tool({ on, children }: { on?: boolean; children: ReactNode }) {
  return (
    <span className="scene-round" data-on={on}>
      {children}
    </span>
  );
}

function Dot({ size, color }: { size: number; color: string }) {
  return <i className="drawing-scene-dot" style={{ width: size, background: color }} />;
}
