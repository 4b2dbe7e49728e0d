import { useEffect, useState } from "react";
import "./GlowEdge.css";

const fadeMs = 500;

interface GlowEdgeProps {
  loading?: boolean;
  className?: string;
}

/** A soft light around the edge of the window while the app works. At rest nothing is drawn. */
export function GlowEdge({ loading = false, className = "" }: GlowEdgeProps) {
  const [lit, setLit] = useState(false);

  useEffect(() => {
    if (loading) {
      setLit(true);
      return;
    }
    const timer = setTimeout(() => setLit(false), fadeMs);
    return () => clearTimeout(timer);
  }, [loading]);

  if (!loading && !lit) return null;
  return <div className={`glow-edge ${loading ? "is-on" : ""} ${className}`} aria-hidden="true" />;
}
