import "./SplashCard.css";

const splashRows = [
  { width: 88, tone: "mint" },
  { width: 108, tone: "peach" },
  { width: 72, tone: "lavender" },
];

/** A small checklist that ticks itself off. */
export function SplashCard() {
  return (
    <div className="splash-card">
      {splashRows.map(({ width, tone }, index) => (
        <div key={tone} className={`splash-row splash-row--${tone}`} style={{ "--row": index }}>
          <span className="splash-check">
            <span className="splash-check__wipe">
              <span className="splash-check__mark" />
            </span>
          </span>
          <span className="splash-bar" style={{ width }} />
        </div>
      ))}
    </div>
  );
}
