import type { ReactNode } from "react";
import "./base";
import "./PulseIcon.css";

interface PulseIconProps {
  icon: ReactNode;
  className?: string;
}

/** The icon of an empty state. */
export function PulseIcon({ icon, className = "ds-pulse--centred" }: PulseIconProps) {
  return <span className={`ds-pulse ${className}`}>{icon}</span>;
}
