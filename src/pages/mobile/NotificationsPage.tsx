import { Page } from "framework7-react";
import { CheckCheck } from "lucide-react";
import { NoNotifications, NotificationRow } from "../../notifications/NotificationRow";
import { askToClearFeed, useInbox } from "../../notifications/useInbox";
import { TrashIcon } from "../../shell/icons";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";
import type { NotificationEntry } from "../../state/types";
import "./NotificationsPage.css";

const sectionTitles = ["Dnes", "Tento týden", "Starší"];

const sectionOf = ({ group }: NotificationEntry) =>
  sectionTitles[group === "today" ? 0 : group === "week" ? 1 : 2];

export default function NotificationsPage() {
  const { notifications, unreadCount, markAllRead } = useInbox();
  const { up } = useNavigation();
  const count = notifications.length;
  const summary = unreadCount ? `${unreadCount} nepřečtené` : `${count} v historii`;

  const actions = (
    <>
      {unreadCount > 0 && (
        <button
          type="button"
          className="icon-btn"
          aria-label="Označit vše jako přečtené"
          onClick={markAllRead}
        >
          <CheckCheck />
        </button>
      )}
      <button
        type="button"
        className="icon-btn"
        aria-label="Odstranit všechny notifikace"
        onClick={askToClearFeed}
      >
        <TrashIcon />
      </button>
    </>
  );

  return (
    <Page name="notifications">
      <SubHeader
        title="Notifikace"
        subtitle={count ? summary : "Žádné notifikace"}
        onBack={up}
        extra={count > 0 && actions}
      />
      {sectionTitles.map((title) => (
        <Section
          key={title}
          title={title}
          entries={notifications.filter((entry) => sectionOf(entry) === title)}
        />
      ))}
      {count === 0 ? (
        <NoNotifications />
      ) : (
        <button
          type="button"
          className="btn btn--danger btn--wide notifications-clear"
          onClick={askToClearFeed}
        >
          <TrashIcon /> Odstranit všechny
        </button>
      )}
    </Page>
  );
}

function Section({ title, entries }: { title: string; entries: NotificationEntry[] }) {
  return (
    entries.length > 0 && (
      <section>
        <div className="section-title">
          <h2>{title}</h2>
        </div>
        <ul className="pane row-group">
          {entries.map((entry) => (
            <NotificationRow key={entry.id} entry={entry} />
          ))}
        </ul>
      </section>
    )
  );
}
