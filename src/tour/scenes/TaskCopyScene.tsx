/*
 * Plays a looping demo in which one calendar task is copied to two more slots of a five-day week.
 * `useSceneState` steps through `beats` and returns one merged state, and the bar text, the marked
 * cells and the filled cells are derived from it on each render. Slots are plain strings of day
 * and hour, so a target shows up only if it matches a pair built from `days` and `hours`.
 */
import { Fragment } from "react";
import { CopyToDaysIcon } from "../../shell/icons";
import { Note, Reveal, Scene } from "./parts";
import { type Beat, type SceneProps, useSceneState } from "./sceneBeats";
import "./TaskCopyScene.css";

const task = "Cvičení";
const days = ["Po", "Út", "St", "Čt", "Pá"];
const firstDate = 12;
const hours = ["7:00", "8:00", "9:00"];
const source = "Po 8:00";
const targets = ["St 8:00", "Pá 9:00"];

const initial = {
  shown: false,
  copyButton: false,
  picking: false,
  picks: 0,
  confirming: false,
  done: false,
};
/**
 * A change holds until a later beat carries the same key. The copy lands after 700 + 800 + 700 +
 * 650 + 650 + 700 + 900 = 5100 ms. Setting `picks` back to 0 there hides the buttons, while
 * `confirming` stays true so their label doesn't flip back as they fade.
 */
const beats: Beat<typeof initial>[] = [
  { ms: 700, shown: true },
  { ms: 800, copyButton: true },
  { ms: 700, picking: true, copyButton: false },
  { ms: 650, picks: 1 },
  { ms: 650, picks: 2 },
  { ms: 700, confirming: true },
  { ms: 900, done: true, picking: false, picks: 0 },
  { ms: 1800 },
];

/**
 * `shown` stays true to the end of the loop, so it has to be tested last.
 */
function barText({ shown, picking, picks, done }: typeof initial): string {
  if (done) return `„${task}“ · zkopírováno na ${targets.length} časy`;
  if (picking) return `„${task}“ · ${picks ? `vybráno ${picks}` : "ťukni na dny a hodiny"}`;
  return shown ? `Úkol „${task}“ · ${source}` : "Kalendář";
}

export default function TaskCopyScene({ active }: SceneProps) {
  const state = useSceneState(active, initial, beats);
  const { shown, copyButton, picking, picks, confirming, done } = state;
  // With `picks` at 1 this is Po 8:00 and St 8:00.
  const marked = [source, ...targets.slice(0, picks)];
  const filled = done ? [source, ...targets] : [source];
  return (
    <Scene>
      <Reveal on={shown} className="scene-pane task-copy-scene-bar" data-picking={picking}>
        {barText(state)}
        <Reveal on={copyButton} className="scene-round">
          <CopyToDaysIcon />
        </Reveal>
      </Reveal>
      <Reveal on={shown} className="scene-pane task-copy-scene-week">
        <span />
        {days.map((day, position) => (
          <small key={day}>
            {day} <b>{firstDate + position}</b>
          </small>
        ))}
        {hours.map((hour) => (
          <Fragment key={hour}>
            <small>{hour}</small>
            {days.map((day) => (
              <div key={day} data-marked={marked.includes(`${day} ${hour}`)}>
                {filled.includes(`${day} ${hour}`) && (
                  <span className="scene-event scene-enter">{task}</span>
                )}
              </div>
            ))}
          </Fragment>
        ))}
      </Reveal>
      <Reveal on={picks > 0} className="task-copy-scene-actions">
        <span className="scene-button">Zrušit</span>
        <span className="scene-button" data-on>
          {confirming ? "Přidávám…" : "Přidat"}
        </span>
      </Reveal>
      <Note on={done}>✓ Úkol zkopírován na {targets.length} časy</Note>
    </Scene>
  );
}
