import "./FactLine.css";

/** Facts joined by dots. Wraps between them, and hides a dot that would begin a line. */
export function FactLine({ facts }: { facts: readonly string[] }) {
  return (
    <span className="fact-line">
      {facts.map((fact, index) => (
        <span key={fact}>
          {index > 0 && <span className="fact-line__dot"> · </span>}
          {fact}
        </span>
      ))}
    </span>
  );
}
