import { EmptyState } from "../shell/controls/EmptyState";
import { TrashIcon } from "../shell/icons";
import type { NotificationEntry } from "../state/types";
import "./NotificationRow.css";
import { feedOperations } from "./useNotifications";

const notificationIconStyle = new Map([
  ["🏷️", "deal"],
  ["👨‍👩‍👧", "family"],
  ["🧺", "tip"],
  ["🛒", "tip"],
  ["🏆", "tip"],
  ["⏰", "reminder"],
]);

export function NotificationIcon({ emoji = "🔔" }: Pick<NotificationEntry, "emoji">) {
  return (
    <span className="notification-icon" data-style={notificationIconStyle.get(emoji)} aria-hidden>
      {emoji}
    </span>
  );
}

interface NotificationRowProps {
  entry: NotificationEntry;
  isSelected?: boolean;
  /** Makes the whole row a button. */
  onSelect?: () => void;
}

export function NotificationRow({ entry, isSelected, onSelect }: NotificationRowProps) {
  const title = onSelect ? (
    <button type="button" className="card-link" aria-current={isSelected} onClick={onSelect}>
      {entry.title}
    </button>
  ) : (
    entry.title
  );
  return (
    <li
      className={onSelect ? "notification-row link-card" : "notification-row"}
      data-unread={!entry.read || undefined}
      data-selected={isSelected || undefined}
    >
      <NotificationIcon emoji={entry.emoji} />
      <div className="notification-row__text">
        <div className="notification-row__title">{title}</div>
        {entry.body && <p>{entry.body}</p>}
        <p className="set-hint">{entry.when}</p>
      </div>
      {!entry.read && <i className="notification-row__dot" role="img" aria-label="Nepřečteno" />}
      <button
        type="button"
        className="icon-btn"
        aria-label="Odstranit notifikaci"
        onClick={() => feedOperations.remove(entry.id)}
      >
        <TrashIcon />
      </button>
    </li>
  );
}

export function NoNotifications() {
  return (
    <EmptyState
      emoji="🔔"
      title="Žádné notifikace"
      hint="Tady se objeví historie všech upozornění"
    />
  );
}
