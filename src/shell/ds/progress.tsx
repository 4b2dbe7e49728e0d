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
