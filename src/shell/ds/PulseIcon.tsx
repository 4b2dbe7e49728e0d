import type { ReactNode } from "react";
import "./base";
import "./PulseIcon.css";

interface PulseIconProps {
  icon: ReactNode;
  className?: string;
}

/** The picture of an empty view. */
export function PulseIcon({ icon, className = "ds-pulse--centred" }: PulseIconProps) {
  return <span className={`ds-pulse ${className}`}>{icon}</span>;
}
