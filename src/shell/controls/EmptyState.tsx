import "./EmptyState.css";

interface EmptyStateProps {
  emoji?: string;
  title?: string;
  hint?: string;
}

export function EmptyState({ emoji = "✨", title = "Zatím prázdné", hint }: EmptyStateProps) {
  return (
    <div className="empty-state">
      <span className="empty-state__emoji" aria-hidden>
        {emoji}
      </span>
      <h2>{title}</h2>
      {hint && <p>{hint}</p>}
    </div>
  );
}
