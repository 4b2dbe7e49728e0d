import type { Map as LeafletMap, LeafletMouseEvent } from "leaflet";
import { useEffect, useEffectEvent, useState } from "react";
import { newClientId } from "../../state/ids";
import type { MapDrawingEdit } from "../../state/types";
import { roundCoordinate } from "./geometry";
import { layerOf, type TextOp } from "./replay";
import type { ShownDrawing } from "./useShownDrawing";

export type TextFields = Omit<TextOp, "id" | "t" | "kind">;

interface EditedText {
  fields: TextFields;
  /** Null for a new text. */
  saved: TextFields | null;
}

function storedFields(fields: TextFields): TextFields {
  const { tid, lat, lng, text, color, size, z0, rot } = fields;
  return {
    tid,
    layer: layerOf(fields),
    lat: roundCoordinate(lat),
    lng: roundCoordinate(lng),
    text: text.trimEnd(),
    color,
    size: Math.round(size * 10) / 10,
    z0,
    rot: Math.round(rot),
  };
}

/** What ending the edit commits: nothing for an unchanged text, a deletion for an emptied one. */
export function textEdits({ fields, saved }: EditedText): MapDrawingEdit[] {
  const stored = storedFields(fields);
  if (!stored.text) return saved ? [{ kind: "text-del", tid: saved.tid }] : [];
  const isSame = saved && JSON.stringify(stored) === JSON.stringify(storedFields(saved));
  return isSame ? [] : [{ kind: "text", ...stored }];
}

interface TextToolOptions {
  map: LeafletMap;
  enabled: boolean;
  style: { color: string; size: number };
  drawing: ShownDrawing;
}

export function useTextTool({ map, enabled, style, drawing }: TextToolOptions) {
  const [edited, setEdited] = useState<EditedText | null>(null);

  function finish(patch?: Partial<TextFields>): void {
    if (!edited) return;
    drawing.commitEdit(...textEdits({ ...edited, fields: { ...edited.fields, ...patch } }));
    setEdited(null);
  }

  const onLeave = useEffectEvent(() => finish());
  const onMapClick = useEffectEvent(({ latlng: { lat, lng } }: LeafletMouseEvent) => {
    if (edited) return finish();
    const place = { layer: drawing.activeLayer, lat, lng, z0: map.getZoom(), rot: 0 };
    setEdited({ fields: { tid: newClientId("t"), text: "", ...place, ...style }, saved: null });
  });
  useEffect(() => {
    if (!enabled) return;
    const click = (event: LeafletMouseEvent) => onMapClick(event);
    map.on("click", click);
    return () => {
      map.off("click", click);
      onLeave();
    };
  }, [map, enabled]);

  return {
    edited: edited?.fields,
    open(text: TextOp): void {
      finish();
      setEdited({ fields: text, saved: text });
    },
    change: (patch: Partial<TextFields>) =>
      setEdited((now) => now && { ...now, fields: { ...now.fields, ...patch } }),
    finish: () => finish(),
    remove: () => finish({ text: "" }),
    discard: () => setEdited(null),
  };
}
