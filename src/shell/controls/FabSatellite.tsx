import { type AnimationEvent, type ComponentProps, useEffect, useState } from "react";
import "./FabSatellite.css";

/** Fallback for when no "animationend" fires. */
const leaveMs = 300;

interface FabSatelliteProps extends ComponentProps<"button"> {
  show: boolean;
}

/** A round floating button with enter and exit animations. */
export function FabSatellite({
  show,
  className,
  onAnimationEnd,
  children,
  ...attributes
}: FabSatelliteProps) {
  const [phase, setPhase] = useState<"absent" | "entering" | "shown" | "leaving">("absent");
  const isStaying = phase === "entering" || phase === "shown";
  if (show !== isStaying) setPhase(show ? "entering" : "leaving");

  const isLeaving = phase === "leaving";
  useEffect(() => {
    if (!isLeaving) return;
    const timer = setTimeout(() => setPhase("absent"), leaveMs);
    return () => clearTimeout(timer);
  }, [isLeaving]);

  if (phase === "absent") return null;

  const endPhase = (event: AnimationEvent<HTMLButtonElement>) => {
    if (event.target !== event.currentTarget) return;
    if (event.animationName.includes("fabSatIn") && phase === "entering") setPhase("shown");
    if (event.animationName.includes("fabSatOut") && isLeaving) setPhase("absent");
    onAnimationEnd?.(event);
  };

  const classes = ["fab-btn", className, phase !== "shown" && `is-${phase}`];
  return (
    <button
      type="button"
      {...attributes}
      className={classes.filter(Boolean).join(" ")}
      inert={isLeaving}
      onAnimationEnd={endPhase}
    >
      {children}
    </button>
  );
}
