import { useMemo, useState } from "react";
import type { MapDrawingEdit, ServerId } from "../../state/types";
import { drawingKey, readDrawing } from "./drawingStore";
import { type DrawingTimeline, drawingAt, drawingTimeline, editsAt } from "./history";
import { defaultLayer, drawingLayers, layerOf } from "./replay";
import { useMapDrawing } from "./useMapDrawing";

export type ShownDrawing = ReturnType<typeof useShownDrawing>;
export type HistoryTarget = (timeline: DrawingTimeline, position: number) => number;

/** A map's drawing at the position that its history shows. */
export function useShownDrawing(listId?: string | null, serverListId?: ServerId) {
  const { ops, hidden, active, commit, setView } = useMapDrawing(listId, serverListId);
  // Null is "now", which follows the log as it grows.
  const [rewoundTo, setRewoundTo] = useState<number | null>(null);
  const timeline = useMemo(() => drawingTimeline(ops), [ops]);
  const position = Math.min(rewoundTo ?? timeline.total, timeline.total);
  const snapshot = useMemo(() => drawingAt(ops, position), [ops, position]);
  const layers = useMemo(() => drawingLayers(ops, snapshot.deleted), [ops, snapshot]);
  const visible = useMemo(() => {
    const isVisible = (shape: { layer?: string }) => !hidden.includes(layerOf(shape));
    return {
      strokes: [...snapshot.strokes.values()].filter(isVisible),
      texts: [...snapshot.texts.values()].filter(isVisible),
    };
  }, [snapshot, hidden]);

  return {
    ...visible,
    timeline,
    position,
    layers,
    hidden,
    activeLayer: layers.some(({ id }) => id === active) ? active : defaultLayer,
    isEmpty: snapshot.strokes.size + snapshot.texts.size === 0,
    setView,
    /** Not a step of the history, so it leaves the position alone. */
    nameLayer: (lid: string, name: string) => commit({ kind: "layer", lid, name }),
    commitEdit(...edits: MapDrawingEdit[]): void {
      if (!edits.length) return;
      commit(editsAt(ops, rewoundTo, edits));
      setRewoundTo(null);
      // What is drawn into a hidden layer would vanish on release.
      const drawnInto = edits.map((edit) => "layer" in edit && layerOf(edit));
      const stillHidden = hidden.filter((id) => !drawnInto.includes(id));
      if (stillHidden.length < hidden.length) setView({ hidden: stillHidden });
    },
    goTo(target: HistoryTarget): void {
      // Not the rendered timeline: a text may have been committed a moment ago.
      const current = drawingTimeline(readDrawing(drawingKey(listId)).ops);
      setRewoundTo((from) => {
        const to = target(current, from ?? current.total);
        return to < current.total ? Math.max(0, to) : null;
      });
    },
    goToNow: () => setRewoundTo(null),
  };
}
