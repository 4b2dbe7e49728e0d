import { ToolButton } from "./ToolButton";

const drawingPalette = [
  "#e53935",
  "#1e88e5",
  "#43a047",
  "#fb8c00",
  "#8e24aa",
  "#212121",
  "#ffffff",
];
const strokeWidths = [2, 4, 8, 14];
const textSizes = [14, 20, 28, 40];

/** `size` is the pen's width or the font size. */
export interface InkStyle {
  color: string;
  size: number;
}

export function InkDot({ color, size }: InkStyle) {
  return <i className="drawing-dot" style={{ background: color, width: size, height: size }} />;
}

interface StylePopoverProps {
  forText: boolean;
  style: InkStyle;
  onChange(patch: Partial<InkStyle>): void;
}

export function StylePopover({ forText, style, onChange }: StylePopoverProps) {
  const sampleColor = style.color === "#ffffff" ? "#94a3b8" : style.color;
  return (
    <div className="drawing-panel drawing-style">
      <div className="drawing-row">
        {drawingPalette.map((color) => (
          <ToolButton
            key={color}
            label={`Barva ${color}`}
            pressed={color === style.color}
            onClick={() => onChange({ color })}
          >
            <InkDot color={color} size={20} />
          </ToolButton>
        ))}
      </div>
      <div className="drawing-row drawing-style__sizes">
        {(forText ? textSizes : strokeWidths).map((size) => (
          <ToolButton
            key={size}
            label={`${forText ? "Velikost" : "Tloušťka"} ${size}`}
            pressed={size === style.size}
            onClick={() => onChange({ size })}
          >
            {forText ? (
              <b style={{ color: sampleColor, fontSize: Math.min(size, 26) }}>A</b>
            ) : (
              <InkDot color={sampleColor} size={size + 2} />
            )}
          </ToolButton>
        ))}
      </div>
    </div>
  );
}
