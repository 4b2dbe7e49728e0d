import { type Map as LeafletMap, latLngBounds } from "leaflet";
import { cafe, castle, Pin } from "./mapParts";
import { Heading, Note, Reveal, Row, Scene } from "./parts";
import { type Beat, type SceneProps, useSceneState } from "./sceneBeats";
import { useLiveMap } from "./useLiveMap";
import "./MapPlacesScene.css";

// Spread from north to south, or their labels would overlap.
const places = [
  { ...cafe, symbol: "Kavárna", lat: 50.0875, lng: 14.421, wanted: false },
  {
    emoji: "🏖️",
    color: "#e0912a",
    name: "Pláž U Přívozu",
    symbol: "Pláž",
    lat: 50.0515,
    lng: 14.4158,
    wanted: true,
  },
  { ...castle, symbol: "Hrad", lat: 50.064, lng: 14.419, wanted: false },
  {
    emoji: "🧺",
    color: "#0e9b8f",
    name: "Potraviny Na Rohu",
    symbol: "Kvelo",
    lat: 50.0757,
    lng: 14.405,
    wanted: true,
  },
];
const filterSymbol = "Kavárna";

const initial = { pins: 0, filter: false, filtered: false, list: false };
const beats: Beat<typeof initial>[] = [
  { ms: 500, pins: 1 },
  { ms: 450, pins: 2 },
  { ms: 450, pins: 3 },
  { ms: 450, pins: 4 },
  { ms: 700, filter: true },
  { ms: 900, filtered: true },
  { ms: 800, list: true },
  { ms: 2000 },
];

function fitView(map: LeafletMap): void {
  const { x, y } = map.getSize();
  const margin = Math.min(18, Math.floor(Math.min(x, y) / 10));
  const bounds = latLngBounds(places).pad(0.18);
  map.fitBounds(bounds, { maxZoom: 14, padding: [margin, margin], animate: false });
}

export default function MapPlacesScene({ active, armed }: SceneProps) {
  const { pins, filter, filtered, list } = useSceneState(active, initial, beats);
  const { liveMap, project } = useLiveMap(armed, fitView);
  return (
    <>
      <div className="places-scene-map" data-on={!list}>
        {liveMap}
      </div>
      <Scene className="places-scene">
        {project &&
          !list &&
          places.slice(0, pins).map((place) => (
            <Pin
              key={place.name}
              at={project(place)}
              name={place.name}
              color={place.color}
              look={filtered && place.symbol !== filterSymbol ? "dimmed" : undefined}
            >
              {place.emoji}
            </Pin>
          ))}
        <Reveal on={filter && !list} className="scene-plate places-scene-filter">
          {cafe.emoji} {filterSymbol} <small>✕</small>
        </Reveal>
        <Note on={pins >= 2 && !list}>160+ symbolů</Note>
        {list && <PlaceList />}
      </Scene>
    </>
  );
}

function PlaceList() {
  return (
    <div className="scene-enter places-scene-list">
      <Heading icon="📍" name="Moje místa">
        <span className="scene-pill">{places.length}</span>
      </Heading>
      <div className="scene-pane">
        {places.map(({ emoji, color, name, symbol, wanted }) => (
          <Row
            key={name}
            icon={<i style={{ background: `${color}21` }}>{emoji}</i>}
            name={name}
            meta={<span className="scene-pill">{symbol}</span>}
          >
            <span className="scene-pill" data-on={wanted}>
              {wanted ? "chci" : "byl jsem"}
            </span>
          </Row>
        ))}
      </div>
    </div>
  );
}
