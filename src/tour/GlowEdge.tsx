import { useEffect, useState } from "react";
import { GlowLayer, type GlowLayerConfig } from "./GlowLayer";
import "./GlowEdge.css";

const fadeMs = 500;
const pulseMs = 5000;
const doublePulseChance = 0.3;

const glowLayers: GlowLayerConfig[] = [
  { speed: 3000, startAngle: 0, colorHue: 187, colorSat: 71, colorLight: 58, glowBoost: 35 },
  { speed: 3200, startAngle: 180, colorHue: 123, colorSat: 38, colorLight: 57, glowBoost: 40 },
];

interface GlowEdgeProps {
  loading?: boolean;
  className?: string;
}

/** Two arcs of light that circle the window while the app works. At rest nothing is rendered. */
export function GlowEdge({ loading = false, className = "" }: GlowEdgeProps) {
  /** Null once the edge has faded out. */
  const [pulse, setPulse] = useState<"single" | "double" | null>(null);
  const [period, setPeriod] = useState(0);

  useEffect(() => {
    if (!loading) {
      setPulse((last) => last && "single");
      const timer = setTimeout(() => setPulse(null), fadeMs);
      return () => clearTimeout(timer);
    }
    const pick = () => setPulse(Math.random() < doublePulseChance ? "double" : "single");
    pick();
    setPeriod((last) => last + 1);
    const timer = setInterval(pick, pulseMs);
    return () => clearInterval(timer);
  }, [loading]);

  if (!pulse) return null;
  return (
    <div
      className={`edge-glow-overlay pulse-${pulse} ${loading ? "overlay-active" : ""} ${className}`}
      aria-hidden="true"
    >
      {glowLayers.map((layer) => (
        <GlowLayer key={layer.startAngle} {...layer} period={period} />
      ))}
    </div>
  );
}
