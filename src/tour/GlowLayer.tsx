import { memo, useEffect, useRef } from "react";

/** Every step repaints a masked layer of the window's size, so about 30 a second have to do. */
const stepMs = 33;

export interface GlowLayerConfig {
  /** Milliseconds for one turn around the window. */
  speed: number;
  startAngle: number;
  colorHue: number;
  colorSat: number;
  colorLight: number;
  /** Percentage points added to the alpha of the soft parts of the glow. */
  glowBoost: number;
}

export const GlowLayer = memo(function GlowLayer(props: GlowLayerConfig & { isActive: boolean }) {
  const { speed, startAngle, colorHue, colorSat, colorLight, glowBoost, isActive } = props;
  const layer = useRef<HTMLDivElement>(null);

  useEffect(() => {
    if (!isActive || matchMedia("(prefers-reduced-motion: reduce)").matches) return;
    const turnTo = (angle: number) =>
      layer.current?.style.setProperty("--pointer-deg", `${angle}deg`);
    const start = performance.now();
    let lastStep = start;
    turnTo(startAngle);
    let frame = requestAnimationFrame(function step(now) {
      if (now - lastStep >= stepMs) {
        lastStep = now;
        turnTo(startAngle + (360 * ((now - start) % speed)) / speed);
      }
      frame = requestAnimationFrame(step);
    });
    return () => cancelAnimationFrame(frame);
  }, [isActive, speed, startAngle]);

  return (
    <div
      ref={layer}
      className="edge-glow-layer"
      style={{
        "--pointer-deg": `${startAngle}deg`,
        "--glow-color": `${colorHue}deg ${colorSat}% ${colorLight}%`,
        "--glow-boost": `${glowBoost}%`,
      }}
    />
  );
});
