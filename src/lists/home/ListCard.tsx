import { type ComponentProps, type ReactNode, useId, useState } from "react";
import { InlineActions } from "../../shell/controls/InlineActions";
import { ProgressRing } from "../../shell/controls/ProgressRing";
import { StarRating } from "../../shell/controls/StarRating";
import { MoveToFolderIcon, PencilIcon, TrashIcon } from "../../shell/icons";
import { colorClass, colorVars } from "../../state/colors";
import { isListComplete, listTotals } from "../../state/listModel/listTotals";
import { useFlashKey, useRemoteFlash } from "../../state/remoteFlash";
import type { ShoppingList } from "../../state/types";
import { useSettings } from "../../state/useSettings";
import { formatCzk } from "../../utils/czechFormats";
import { ListIcon } from "../parts/ListIcon";
import { ListName } from "../parts/ListName";
import "./ListCard.css";
import { ExplorerMark, PublishedNote, SharedWith, useExplorerNote } from "./ListNotes";

export interface ListCardActions {
  onOpen?: () => void;
  onEdit?: () => void;
  onMove?: () => void;
  onDelete?: () => void;
  onToggleFavorite?: () => void;
}

/** A button for each action that has a callback. */
export function menuActions({ onEdit, onMove, onDelete }: ListCardActions) {
  return [
    { key: "edit", label: "Upravit seznam", icon: <PencilIcon />, onClick: onEdit },
    { key: "move", label: "Přesunout do složky", icon: <MoveToFolderIcon />, onClick: onMove },
    { key: "delete", label: "Odstranit seznam", icon: <TrashIcon />, onClick: onDelete },
  ].flatMap(({ onClick, ...action }) => (onClick ? [{ ...action, onClick }] : []));
}

type ListCardProps = ListCardActions &
  Omit<ComponentProps<"div">, keyof ListCardActions> & {
    list: ShoppingList;
    /** Delay of the entry animation, in ms. */
    delay?: number;
    moveButton?: ReactNode;
  };

/** A list's card on the phone's home page. Its progress ring opens the action tray. */
export function ListCard({
  list,
  onOpen,
  onEdit,
  onMove,
  onDelete,
  onToggleFavorite,
  delay = 0,
  moveButton,
  className = "",
  style,
  ...rest
}: ListCardProps) {
  const { prefs } = useSettings();
  const totals = listTotals(list.items, prefs);
  const done = isListComplete(list, prefs);
  const explorerNote = useExplorerNote(list.id);
  const countId = useId();
  const flashKey = useFlashKey(useRemoteFlash(list.id).at);
  const [actionsOpen, setActionsOpen] = useState(false);

  const actions = menuActions({ onEdit, onMove, onDelete: done ? undefined : onDelete });
  const ring = (
    <span className="ring">
      <ProgressRing value={totals.pct} />
      {done ? totals.done : `${totals.done}/${totals.count}`}
    </span>
  );

  const classes = [
    "list-card link-card",
    colorClass(list.color),
    done && "is-done",
    list.isPublished && "is-published",
    actionsOpen && "has-open-actions",
    className,
  ];
  return (
    <div
      {...rest}
      className={classes.filter(Boolean).join(" ")}
      style={{ ...colorVars(list.color), "--enter-delay": `${delay}ms`, ...style }}
    >
      <span className="list-card__picture" aria-hidden>
        <ListIcon list={list} />
      </span>
      <h3 className="list-card__name">
        <button type="button" className="card-link" aria-describedby={countId} onClick={onOpen}>
          <span className="list-card__title">
            <ListName list={list} />
          </span>
        </button>
      </h3>
      <p id={countId} className="list-card__line list-card__facts">
        <span>{totals.count} položek</span>
        {!done && totals.price !== null && <span>{` · ${formatCzk(totals.price)}`}</span>}
      </p>
      {list.rating && (
        <StarRating
          readOnly
          size="sm"
          value={list.rating}
          ariaLabel={`Hodnocení ${list.rating} z 5`}
        />
      )}
      {explorerNote && (
        <p className="list-card__line">
          <span>
            <ExplorerMark /> {explorerNote}
          </span>
        </p>
      )}
      {(list.isShared || list.hasShareLink) && (
        <p className="list-card__line list-card__sharing">
          <SharedWith list={list}>
            {list.sharedBy ? `Sdílí ${list.sharedBy}` : "Sdíleno"}
          </SharedWith>
        </p>
      )}
      {list.isPublished && (
        <p className="list-card__line">
          <PublishedNote />
        </p>
      )}
      {onToggleFavorite && (
        <FavoriteToggle className="fav" list={list} onToggle={onToggleFavorite} />
      )}
      {moveButton}
      <span className="list-card__veil" />
      {flashKey && <span key={flashKey} className="list-card__flash" />}
      <span className="list-card__corner">
        {actions.length ? (
          <InlineActions actions={actions} toggle={ring} onOpenChange={setActionsOpen} />
        ) : (
          ring
        )}
        {done && onDelete && (
          <button
            type="button"
            className="card-del"
            aria-label="Odstranit seznam"
            onClick={onDelete}
          >
            <TrashIcon />
          </button>
        )}
      </span>
    </div>
  );
}

interface FavoriteToggleProps {
  list: ShoppingList;
  onToggle: () => void;
  className: string;
}

export function FavoriteToggle({ list, onToggle, className }: FavoriteToggleProps) {
  return (
    <button
      type="button"
      className={className}
      aria-pressed={Boolean(list.fav)}
      aria-label={list.fav ? "Odebrat z oblíbených" : "Přidat k oblíbeným"}
      onClick={onToggle}
    >
      {list.fav ? "⭐" : "☆"}
    </button>
  );
}
