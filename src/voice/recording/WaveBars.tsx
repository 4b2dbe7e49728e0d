import "./WaveBars.css";

const barHeights = [0.35, 0.6, 0.9, 0.7, 1, 0.55, 0.4];

/** Seven bars in the text colour: as high as a level from 0 to 1, or waving without one. */
export function WaveBars({ level = null }: { level?: number | null }) {
  return (
    <span
      className={level === null ? "wave-bars is-waving" : "wave-bars"}
      style={{ "--level": level?.toFixed(2) }}
      aria-hidden
    >
      {barHeights.map((height, position) => (
        <i key={height} style={{ "--height": height, "--position": position }} />
      ))}
    </span>
  );
}
