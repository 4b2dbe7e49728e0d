import { useNotifications } from "../../notifications/useNotifications";
import { useNavigation } from "../../shell/navigation/useNavigation";
import {
  bottomNavModuleIds,
  bottomNavModules,
  chosenBottomNavModules,
} from "../../shell/routes/bottomNavModules";
import { useSettings } from "../../state/useSettings";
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

const alwaysShown = new Set<string>(homeMoreTiles.map(([route]) => route));

/** Also offers every module that the user could have in the bottom navigation, but hasn't. */
export function MoreFeaturesGrid() {
  const { navigate } = useNavigation();
  const { unreadCount } = useNotifications();
  const { prefs } = useSettings();
  const inBar = chosenBottomNavModules(prefs);
  const others = bottomNavModuleIds
    .filter((id) => !alwaysShown.has(id) && !inBar.includes(id))
    .map((id) => [id, bottomNavModules[id].emoji, bottomNavModules[id].label] as const);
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
        {[...homeMoreTiles, ...others].map(([route, emoji, name]) => (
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
