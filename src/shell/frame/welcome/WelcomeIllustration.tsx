const rows = [
  { y: 104, width: 74, done: true },
  { y: 136, width: 56, done: true },
  { y: 168, width: 86, done: false },
  { y: 200, width: 62, done: false },
];

/** Three stacked cards; the front one is a list. */
export function WelcomeIllustration() {
  const shadow = "url(#welcomeShadow)";
  return (
    <svg className="welcome-art" viewBox="0 0 320 264" aria-hidden="true">
      <defs>
        <radialGradient id="welcomeGlow">
          <stop stopColor="#fff" />
          <stop offset="1" stopColor="#fff" stopOpacity="0" />
        </radialGradient>
        <filter id="welcomeShadow" x="-30%" y="-30%" width="160%" height="170%">
          <feDropShadow dx="0" dy="10" stdDeviation="10" floodColor="#24467a" floodOpacity=".16" />
        </filter>
      </defs>
      <circle className="welcome-art__glow" cx="160" cy="128" r="132" fill="url(#welcomeGlow)" />
      <ellipse cx="160" cy="246" rx="98" ry="9" fill="#24467a" opacity=".12" />
      <g filter={shadow} transform="rotate(11 195 115)">
        <rect x="122" y="22" width="146" height="186" rx="26" fill="#c9c7ee" />
      </g>
      <g filter={shadow} transform="rotate(-9 120 120)">
        <rect x="48" y="30" width="146" height="186" rx="26" fill="#a9dfd3" />
        <rect x="66" y="46" width="52" height="18" rx="9" fill="#ffc9a8" />
      </g>
      <rect filter={shadow} x="82" y="48" width="160" height="186" rx="26" fill="#fff" />
      <rect x="102" y="70" width="78" height="13" rx="6.5" fill="#1c2f47" />
      {rows.map(({ y, width, done }) => (
        <g key={y} transform={`translate(102 ${y})`}>
          <rect width="20" height="20" rx="7" fill={done ? "#0e9b8f" : "#eef3f7"} />
          {done && (
            <path
              d="M5.5 10.5l3.2 3.2 6-6.6"
              fill="none"
              stroke="#fff"
              strokeWidth="2.6"
              strokeLinecap="round"
              strokeLinejoin="round"
            />
          )}
          <rect x="30" y="5" width={width} height="10" rx="5" fill={done ? "#cfdce8" : "#8fa5bb"} />
        </g>
      ))}
      <circle cx="40" cy="66" r="6" fill="#ffc9a8" />
      <circle cx="282" cy="54" r="5" fill="#0e9b8f" />
      <circle cx="292" cy="190" r="7" fill="#8fe3c4" />
      <circle cx="30" cy="196" r="5" fill="#9a82d1" />
    </svg>
  );
}
