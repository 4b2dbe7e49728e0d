import type { CSSProperties } from "react";
import "./LoaderUI.css";

interface LoaderUIProps {
  scale?: number;
  show?: boolean;
  /** Covers the whole window. */
  overlay?: boolean;
  className?: string;
  style?: CSSProperties;
}

/** A loading animation: a ball climbing three bars. */
export function LoaderUI({
  scale = 0.7,
  show = true,
  overlay = false,
  className = "",
  style,
}: LoaderUIProps) {
  if (!show) return null;
  const figure = (
    <div
      className={`loader-ui ${className}`.trim()}
      style={{ transform: `scale(${scale})`, ...style }}
      aria-hidden
    >
      <i />
      <i />
      <i />
      <b />
    </div>
  );
  return overlay ? <div className="loader-ui-overlay">{figure}</div> : figure;
}
