import { Page } from "framework7-react";
import {
  AlarmClock,
  Bell,
  Check,
  CheckCheck,
  Droplet,
  Heart,
  Link,
  type LucideIcon,
  Pencil,
  Plus,
  Settings,
  ShoppingBasket,
  Tag,
  Trash,
  Trophy,
  UserMinus,
  UserPlus,
  X,
} from "lucide-react";
import { useState } from "react";
import { useSplitInbox } from "../../notifications/useInbox";
import { IconButton, ToolbarButton } from "../../shell/ds/buttons";
import { ConfirmDialog } from "../../shell/ds/ConfirmDialog";
import { Modal } from "../../shell/ds/Modal";
import { PageToolbar } from "../../shell/ds/PageToolbar";
import { PillTabs } from "../../shell/ds/PillTabs";
import { PulseIcon } from "../../shell/ds/PulseIcon";
import "../../shell/ds/rows.css";
import { useNavigation } from "../../shell/navigation/useNavigation";
import type { NotificationEntry } from "../../state/types";
import "./NotificationsPage.css";

type TypeStyle = [icon: LucideIcon, color: string];

const reminderStyle: TypeStyle = [AlarmClock, "#5E6AD2"];

const notificationTypeStyles: Partial<Record<string, TypeStyle>> = {
  badge: [Trophy, "#F59E0B"],
  deal: [Tag, "#DC2626"],
  listCreated: [ShoppingBasket, "#5E6AD2"],
  listDeleted: [Trash, "#8C95A0"],
  itemCreated: [Plus, "#16A34A"],
  itemUpdated: [Pencil, "#5E6AD2"],
  itemChecked: [Check, "#16A34A"],
  itemDeleted: [X, "#DC2626"],
  familyJoined: [UserPlus, "#16A34A"],
  familyLeft: [UserMinus, "#8C95A0"],
  shareAccepted: [Link, "#5E6AD2"],
  "cycle.period": [Droplet, "#E11D48"],
  "cycle.ovulation": [Heart, "#3B82F6"],
};

export default function NotificationsPage() {
  const inbox = useSplitInbox();
  const { notifications, unreadCount, entries, selectedId, select, markRead, remove } = inbox;
  const { navigate } = useNavigation();
  const [isClearing, setClearing] = useState(false);
  const hasEntries = notifications.length > 0;
  // Not only among the tab's entries: one that was just read leaves "Nepřečtené" but stays open.
  const shown = notifications.find(({ id }) => id === selectedId) ?? entries[0];

  return (
    <Page name="notifications" className="ds ds-page" pageContent={false}>
      <PageToolbar
        right={
          <>
            {unreadCount > 0 && (
              <ToolbarButton icon={<CheckCheck />} onClick={inbox.markAllRead}>
                Označit vše jako přečtené
              </ToolbarButton>
            )}
            {hasEntries && (
              <IconButton
                icon={<Trash />}
                label="Smazat všechny notifikace"
                onClick={() => setClearing(true)}
              />
            )}
            <IconButton
              icon={<Settings />}
              label="Nastavení notifikací"
              onClick={() => navigate("notificationSettings")}
            />
          </>
        }
      >
        <h1 className="ds-page-toolbar__title">Notifikace</h1>
        <PillTabs
          prefix="notifications"
          tabs={inbox.tabs}
          value={inbox.tab}
          onChange={inbox.setTab}
        />
      </PageToolbar>
      <div className="inbox">
        <div className="ds-page__body inbox__list">
          {entries.length ? (
            <ul className="ds-rows">
              {entries.map((entry) => (
                <InboxRow
                  key={entry.id}
                  entry={entry}
                  isShown={entry === shown}
                  onOpen={() => {
                    select(entry.id);
                    if (!entry.read) markRead(entry.id);
                  }}
                  onRemove={() => remove(entry.id)}
                />
              ))}
            </ul>
          ) : (
            <div className="ds-empty">
              <PulseIcon icon={hasEntries ? <CheckCheck /> : <Bell />} />
              <b>{hasEntries ? "Vše přečteno. Hezký den!" : "Zatím žádné notifikace."}</b>
            </div>
          )}
        </div>
        {shown ? (
          <article className="inbox__detail">
            <TypeIcon type={shown.type} />
            <h2 className="ds-title">{shown.title}</h2>
            {shown.body && <p className="inbox__body">{shown.body}</p>}
            <p className="ds-muted">{shown.when}</p>
            <button type="button" className="ds-button" data-once onClick={() => remove(shown.id)}>
              <Trash /> Smazat
            </button>
          </article>
        ) : (
          <p className="ds-muted inbox__hint">
            {hasEntries ? "Vyberte notifikaci" : "Tady se objeví historie všech upozornění"}
          </p>
        )}
      </div>
      <Modal open={isClearing} onClose={() => setClearing(false)} confirming>
        <ConfirmDialog
          title="Smazat všechny notifikace?"
          text="Historie upozornění se vymaže. Vrátit to nepůjde."
          confirmLabel="Smazat vše"
          onCancel={() => setClearing(false)}
          onConfirm={() => {
            inbox.clearAll();
            setClearing(false);
          }}
        />
      </Modal>
    </Page>
  );
}

function TypeIcon({ type }: Pick<NotificationEntry, "type">) {
  const [Icon, color] = notificationTypeStyles[type ?? ""] ?? reminderStyle;
  return (
    <span className="inbox__icon" style={{ color }}>
      <Icon />
    </span>
  );
}

interface InboxRowProps {
  entry: NotificationEntry;
  isShown: boolean;
  onOpen: () => void;
  onRemove: () => void;
}

function InboxRow({ entry, isShown, onOpen, onRemove }: InboxRowProps) {
  return (
    <li className="ds-row inbox-row" data-unread={!entry.read || undefined}>
      <TypeIcon type={entry.type} />
      <button type="button" className="ds-row__name" aria-current={isShown} onClick={onOpen}>
        <span className="ds-ellipsis inbox-row__title">{entry.title}</span>
        <span className="ds-ellipsis ds-muted">{entry.body}</span>
      </button>
      <span className="ds-muted inbox-row__when">{entry.when}</span>
      {!entry.read && <i className="inbox-row__dot" role="img" aria-label="Nepřečteno" />}
      <span className="ds-row__actions">
        <IconButton icon={<Trash />} label="Odstranit notifikaci" onClick={onRemove} />
      </span>
    </li>
  );
}
