import "./cards.css";

/** A bar filled to at most 100 per cent. Decorative: its figures are shown as text beside it. */
export function Meter({ percent }: { percent: number }) {
  const value = Math.min(100, Math.max(0, Math.round(percent) || 0));
  return <div className="insight-meter" style={{ "--value": value }} />;
}
