import { Redo2, Undo2, X } from "lucide-react";
import { formatTimestamp } from "../../utils/czechFormats";
import { type DrawingTimeline, redoTarget, splitPosition, undoTarget } from "./history";
import { ToolButton } from "./ToolButton";
import type { HistoryTarget } from "./useShownDrawing";

interface HistoryPanelProps {
  timeline: DrawingTimeline;
  position: number;
  /** Names the shortcuts in the labels. */
  desktop: boolean;
  onGo(target: HistoryTarget): void;
  onClose(): void;
}

export function HistoryPanel({ timeline, position, desktop, onGo, onClose }: HistoryPanelProps) {
  const { steps, total } = timeline;
  const isNow = position === total;
  const { done, partial } = splitPosition(timeline, position);
  const shown = partial ? done + 1 : done;
  const lastStep = isNow ? undefined : steps[shown - 1];
  const stepText = isNow ? "Teď" : `${shown}/${steps.length}`;

  return (
    <div className="drawing-panel drawing-row drawing-history">
      <ToolButton
        label={desktop ? "Zpět (Ctrl+Z)" : "Zpět"}
        disabled={position === 0}
        onClick={() => onGo(undoTarget)}
      >
        <Undo2 />
      </ToolButton>
      <input
        type="range"
        aria-label="Historie kresby"
        aria-valuetext={stepText}
        max={Math.max(total, 1)}
        value={total ? position : 1}
        disabled={!total}
        onChange={({ target: { valueAsNumber } }) => onGo(() => valueAsNumber)}
      />
      <ToolButton
        label={desktop ? "Vpřed (Ctrl+Y)" : "Vpřed"}
        disabled={isNow}
        onClick={() => onGo(redoTarget)}
      >
        <Redo2 />
      </ToolButton>
      <span className="drawing-history__step" title={lastStep && formatTimestamp(lastStep.t)}>
        {stepText}
      </span>
      <ToolButton label="Zavřít historii" onClick={onClose}>
        <X />
      </ToolButton>
    </div>
  );
}
