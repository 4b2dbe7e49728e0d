import { type Map as LeafletMap, latLngBounds } from "leaflet";
import { explorerEmoji, explorerPoiKind } from "../../state/explorer";
import { discoveries, pathPoint, useExplorerWalk, walkPath } from "./explorerWalk";
import { Pin, placedAt } from "./mapParts";
import { Row, Scene } from "./parts";
import type { SceneProps } from "./sceneBeats";
import { useLiveMap } from "./useLiveMap";
import "./ExplorerScene.css";

/** The path lies above the floating card. */
function fitView(map: LeafletMap): void {
  const height = map.getSize().y;
  const top = Math.min(10, Math.floor(height / 8));
  const bottom = Math.min(165, Math.round(0.55 * height), Math.max(0, height - top - 24));
  map.fitBounds(latLngBounds(walkPath), {
    maxZoom: 16,
    paddingTopLeft: [10, top],
    paddingBottomRight: [10, bottom],
    animate: false,
  });
}

const emojiOf = (kind: string) => explorerPoiKind(kind)?.emoji ?? "📍";

/** On no slide while the explorer is switched off; the gallery shows it. */
export default function ExplorerScene({ active, armed }: SceneProps) {
  const { liveMap, project } = useLiveMap(armed, fitView);
  const { step, walking, position } = useExplorerWalk(active && project !== null);
  const found = discoveries.slice(0, step);
  return (
    <>
      {liveMap}
      <Scene>
        {project && (
          <>
            {walkPath.slice(1, Math.floor(position) + 1).map((point) => (
              <i key={point.lat} className="explorer-scene-dot" style={placedAt(project(point))} />
            ))}
            {found.map(({ index, kind, name }) => (
              <Pin
                key={name}
                at={project(pathPoint(index))}
                name={name}
                color="var(--color-primary)"
                look="pulsing"
              >
                {emojiOf(kind)}
              </Pin>
            ))}
            <i
              className={walking ? "explorer-scene-figure scene-pulse" : "explorer-scene-figure"}
              style={placedAt(project(pathPoint(position)))}
            />
          </>
        )}
        <div className="scene-plate explorer-scene-card">
          <Row icon={explorerEmoji} name="Objevitel">
            <span className="scene-pill" data-on>
              {step}
            </span>
          </Row>
          {found.slice(-2).map(({ kind, name, time }) => (
            <Row key={name} icon={emojiOf(kind)} name={name} enters>
              <span className="scene-pill">{explorerPoiKind(kind)?.name}</span>
              <small>{time}</small>
            </Row>
          ))}
        </div>
      </Scene>
    </>
  );
}
