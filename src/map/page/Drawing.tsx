import { useState } from "react";
import type { ServerId } from "../../state/types";
import { MapDrawingOverlay } from "../drawing/MapDrawingOverlay";
import { useDocumentClass, useMapPage, useMapTaps, usePageClass } from "./mapPage";

const ignoreTaps = { onMap() {} };

export function Drawing({ serverListId }: { serverListId: ServerId }) {
  const { map, mode, isCurrent, isListView } = useMapPage();
  const [isDrawing, setDrawing] = useState(false);
  usePageClass("is-drawing", isDrawing);
  useDocumentClass("map-drawing-on", isDrawing);
  useMapTaps("drawing", isDrawing ? ignoreTaps : null);
  return (
    <MapDrawingOverlay
      map={map}
      listId={mode.listId}
      serverListId={serverListId}
      isCurrent={isCurrent && !isListView}
      onActiveChange={setDrawing}
    />
  );
}
