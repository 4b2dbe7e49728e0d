import { Page } from "framework7-react";
import {
  NoNotifications,
  NotificationIcon,
  NotificationRow,
} from "../../notifications/NotificationRow";
import { askToClearFeed, useSplitInbox } from "../../notifications/useInbox";
import { EmptyState } from "../../shell/controls/EmptyState";
import { Segmented } from "../../shell/controls/rowControls";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";
import "./NotificationsPage.css";

export default function NotificationsPage() {
  const inbox = useSplitInbox();
  const { notifications, unreadCount, entries, selectedId, select } = inbox;
  const { up, navigate } = useNavigation();
  const shown = entries.find(({ id }) => id === selectedId) ?? entries[0];

  const actions = (
    <>
      {unreadCount > 0 && (
        <button type="button" className="btn btn--text" onClick={inbox.markAllRead}>
          Označit vše jako přečtené
        </button>
      )}
      <button
        type="button"
        className="btn"
        aria-label="Nastavení notifikací"
        onClick={() => navigate("notificationSettings")}
      >
        Nastavení
      </button>
      {notifications.length > 0 && (
        <button type="button" className="btn btn--danger" onClick={askToClearFeed}>
          Smazat vše
        </button>
      )}
    </>
  );

  return (
    <Page name="notifications">
      <SubHeader title="Notifikace" onBack={up} extra={actions} />
      <div className="desk-inbox">
        <Segmented
          label="Zobrazené notifikace"
          options={inbox.tabs.map(({ id, label, count }) => ({
            value: id,
            label: `${label} ${count}`,
          }))}
          value={inbox.tab}
          onChange={inbox.setTab}
        />
        {shown ? (
          <div className="desk-inbox__split">
            <ul className="pane row-group">
              {entries.map((entry) => (
                <NotificationRow
                  key={entry.id}
                  entry={entry}
                  isSelected={entry === shown}
                  onSelect={() => select(entry.id)}
                />
              ))}
            </ul>
            <article className="pane desk-inbox__detail">
              <NotificationIcon emoji={shown.emoji} />
              <h2 className="sheet-title">{shown.title}</h2>
              {shown.body && <p>{shown.body}</p>}
              <p className="set-hint">{shown.when}</p>
            </article>
          </div>
        ) : notifications.length ? (
          <EmptyState emoji="✅" title="Vše přečteno" hint="Hezký den!" />
        ) : (
          <NoNotifications />
        )}
      </div>
    </Page>
  );
}
