import { memo } from "react";

/** 30 steps a second. All strips step in the same frame, so the frames between cost nothing. */
const stepMs = 1000 / 30;

/** Clockwise, which is the way the arc travels. */
const sides = ["top", "right", "bottom", "left"];

export interface GlowLayerConfig {
  /** Milliseconds for one turn around the window. */
  speed: number;
  /** Degrees, clockwise from the middle of the top side. */
  startAngle: number;
  colorHue: number;
  colorSat: number;
  colorLight: number;
  /** Percentage points added to the alpha of the glow. */
  glowBoost: number;
}

interface GlowLayerProps extends GlowLayerConfig {
  /** Counts the busy periods; each restarts the arc at `startAngle`. */
  period: number;
}

/**
 * One arc, made of a streak that slides along each side a quarter turn after the last. Streaks are
 * painted once and moved by the compositor; a rotating mask would repaint the window at every step.
 */
export const GlowLayer = memo(function GlowLayer(props: GlowLayerProps) {
  const { speed, startAngle, colorHue, colorSat, colorLight, glowBoost, period } = props;
  const steps = Math.round(speed / stepMs);
  // A streak's cycle ends when its tail leaves the side, 45° past the side's middle.
  const headStart = (side: number) => ((startAngle - 45 - side * 90 + 720) % 360) / 360;

  return (
    <div
      className="edge-glow-layer"
      style={{
        "--glow-color": `${colorHue}deg ${colorSat}% ${colorLight}%`,
        "--glow-boost": `${glowBoost}%`,
        "--glow-turn": `${speed}ms`,
        "--glow-steps": steps,
      }}
    >
      {sides.map((side, index) => (
        <div key={side} className="edge-glow-side" data-side={side}>
          <div
            key={period}
            className="edge-glow-streak"
            style={{ "--glow-lead": Math.round(headStart(index) * steps) / steps }}
          />
        </div>
      ))}
    </div>
  );
});
