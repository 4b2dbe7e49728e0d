import "./base";
import "./progress.css";

interface ProgressProps {
  /** 0 to 100 */
  value: number;
  color?: string;
}

export function ProgressBar({ value, color }: ProgressProps) {
  return <div className="ds-progress" style={{ "--value": value, "--dot": color }} />;
}

export function ProgressRing({ value, color, size = 14 }: ProgressProps & { size?: number }) {
  const circle = { cx: size / 2, cy: size / 2, r: size / 2 - 1.5, pathLength: 100 };
  return (
    <svg
      className="ds-ring"
      viewBox={`0 0 ${size} ${size}`}
      style={{ "--size": `${size}px`, "--dot": color }}
      aria-hidden
    >
      <circle {...circle} />
      {value > 0 && <circle {...circle} strokeDasharray={`${value} 100`} />}
    </svg>
  );
}
