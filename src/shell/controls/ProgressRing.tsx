import "./ProgressRing.css";

interface ProgressRingProps {
  /** 0 to 100 */
  value: number;
  /** The color of the text by default. */
  color?: string;
}

export function ProgressRing({ value, color }: ProgressRingProps) {
  const circle = { cx: 25, cy: 25, r: 21, pathLength: 100 };
  return (
    <svg className="progress-ring" viewBox="0 0 50 50" style={{ color }} aria-hidden>
      <circle {...circle} />
      {value > 0 && <circle {...circle} strokeDasharray={`${value} 100`} />}
    </svg>
  );
}
