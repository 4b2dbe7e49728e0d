/*
 * Plays a looping demo of asking what is at the current location: a bar appears over a shopping
 * list, its button is pressed, and an overlay goes from locating to a café's details.
 * `useSceneState` merges the passed beats into five flags, and the markup only reads them. The bar
 * and overlay stay mounted and are revealed, whereas the waiting lines and the place are mounted
 * when their flag turns on.
 */
import { bottomNavIcons, HomeIcon, MicIcon, WhatsHereIcon } from "../../shell/icons";
import { cafe } from "./mapParts";
import { Heading, Reveal, Row, Scene } from "./parts";
import { type Beat, type SceneProps, useSceneState } from "./sceneBeats";
import "./WhatsHereScene.css";

/**
 * `as const` keeps each entry a pair, so that destructuring it gives a string and a component
 * rather than a union of both.
 */
const tabs = [
  ["Domů", HomeIcon],
  ["Seznam", bottomNavIcons.basket],
  ["Komunita", bottomNavIcons.community],
  ["Mapa", bottomNavIcons.mapPlaces],
  ["Kalendář", bottomNavIcons.calendar],
] as const;

const initial = { bar: false, pressed: false, overlay: false, locating: false, place: false };
/**
 * Locating lasts from 2100 to 3200 ms. The explicit `locating: false` is needed because flags
 * carry over: without it the waiting lines would stay above the place.
 */
const beats: Beat<typeof initial>[] = [
  { ms: 500, bar: true },
  { ms: 700, pressed: true },
  { ms: 900, overlay: true, locating: true },
  { ms: 1100, locating: false, place: true },
  { ms: 1600 },
];

export default function WhatsHereScene({ active }: SceneProps) {
  // `pressed` is never cleared by a beat, so the button stays lit until the loop starts over.
  const { bar, pressed, overlay, locating, place } = useSceneState(active, initial, beats);
  return (
    <Scene className="here-scene" aria-hidden>
      <Heading icon="🧺" name="Víkendový nákup" />
      <div className="scene-pane">
        <Row icon="🍞" name="Chléb" done={false} />
        <Row icon="🍎" name="Jablka" done={false} />
      </div>
      <Reveal on={bar} className="here-scene-bar">
        <span className="scene-plate scene-round here-scene-button" data-on={pressed}>
          <WhatsHereIcon />
        </span>
        <span className="scene-round scene-mic">
          <MicIcon />
        </span>
        <div className="scene-plate here-scene-tabs">
          {tabs.map(([name, Icon]) => (
            <span key={name}>
              <Icon />
              {name}
            </span>
          ))}
        </div>
      </Reveal>
      <Reveal on={overlay} className="scene-plate here-scene-overlay">
        <div className="here-scene-title">
          <span className="scene-round">?</span>
          Co je tu?
        </div>
        {locating && (
          <div className="here-scene-waiting">
            <small>Zjišťuji polohu…</small>
            {[62, 88, 44, 76].map((width) => (
              <i key={width} style={{ width: `${width}%` }} />
            ))}
          </div>
        )}
        {place && (
          <div className="here-scene-place scene-enter">
            <Heading icon={cafe.emoji} name={cafe.name} meta={`Kavárna · ${cafe.address}`} />
            <p>
              <span className="scene-pill">Otevřeno</span> Dnes 8:00–22:00
            </p>
            <small>{cafe.about}</small>
          </div>
        )}
      </Reveal>
    </Scene>
  );
}
