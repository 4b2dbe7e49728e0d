import { useNotifications } from "../../notifications/useNotifications";
import { useNavigation } from "../../shell/navigation/useNavigation";
import "./MoreFeaturesGrid.css";

const homeMoreTiles = [
  ["trash", "🗑️", "Koš"],
  ["family", "👨‍👩‍👧", "Rodina"],
  ["community", "👥", "Komunita"],
  ["stats", "📊", "Statistiky"],
  ["categories", "🏷️", "Kategorie"],
  ["recipes", "🍳", "Recepty"],
  ["stores", "🏪", "Obchody"],
  ["reminders", "⏰", "Připomínky"],
  ["notifications", "🔔", "Notifikace"],
  ["calendar", "📅", "Kalendář"],
  ["scanner", "📷", "Skener"],
  ["help", "❓", "Pomoc"],
] as const;

export function MoreFeaturesGrid() {
  const { navigate } = useNavigation();
  const { unreadCount } = useNotifications();
  const badges: Partial<Record<string, string | number>> = {
    notifications: unreadCount,
    scanner: "AI",
  };
  return (
    <>
      <div className="section-title">
        <h2>Více funkcí</h2>
      </div>
      <div className="feature-grid">
        {homeMoreTiles.map(([route, emoji, name]) => (
          <button key={route} type="button" className="feature" onClick={() => navigate(route)}>
            <span className="set-icon" aria-hidden>
              {emoji}
            </span>
            {name}
            {badges[route] ? <span className="count-badge">{badges[route]}</span> : null}
          </button>
        ))}
      </div>
    </>
  );
}
