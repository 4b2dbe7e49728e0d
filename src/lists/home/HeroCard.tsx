import { useId } from "react";
import { StarRating } from "../../shell/controls/StarRating";
import { colorClass, colorVars } from "../../state/colors";
import { isListComplete, listTotals } from "../../state/listModel/listTotals";
import { useFlashKey, useRemoteFlash } from "../../state/remoteFlash";
import type { ShoppingList } from "../../state/types";
import { useSettings } from "../../state/useSettings";
import { formatCzk, formatShortDate } from "../../utils/czechFormats";
import { ListIcon } from "../parts/ListIcon";
import { ListName } from "../parts/ListName";
import "./HeroCard.css";
import { FavoriteToggle, type ListCardActions, menuActions } from "./ListCard";
import { PublishedNote, SharedWith, useExplorerNote } from "./ListNotes";

interface HeroCardProps extends ListCardActions {
  list: ShoppingList;
}

/** The large card of the active list at the top of the home page. */
export function HeroCard({ list, onOpen, onToggleFavorite, ...actions }: HeroCardProps) {
  const { prefs } = useSettings();
  const { count, done, price, pct } = listTotals(list.items, prefs);
  const explorerNote = useExplorerNote(list.id);
  const factsId = useId();
  const flashKey = useFlashKey(useRemoteFlash(list.id).at);
  const isShared = list.isShared || list.hasShareLink || Boolean(list.sharedUserIds?.length);

  const classes = [
    "hero-card link-card",
    colorClass(list.color),
    isListComplete(list, prefs) && "is-done",
  ];
  return (
    <div className={classes.filter(Boolean).join(" ")} style={colorVars(list.color)}>
      {flashKey && <span key={flashKey} className="list-card__flash" />}
      <div className="hero-top">
        <span className="hero-picture" aria-hidden>
          <ListIcon list={list} />
        </span>
        {onToggleFavorite && (
          <FavoriteToggle className="icon-btn" list={list} onToggle={onToggleFavorite} />
        )}
        {menuActions(actions).map(({ key, label, icon, onClick }) => (
          <button
            key={key}
            type="button"
            className="icon-btn"
            aria-label={label}
            data-once
            onClick={onClick}
          >
            {icon}
          </button>
        ))}
      </div>
      {list.sharedBy && <p className="hero-owner">Sdílí {list.sharedBy}</p>}
      <h2>
        <button type="button" className="card-link" aria-describedby={factsId} onClick={onOpen}>
          <ListName list={list} />
        </button>
      </h2>
      <div id={factsId} className="hero-meta">
        <span>
          {done}/{count} hotovo
        </span>
        {price !== null && <span>{formatCzk(price)}</span>}
        {list.rating && (
          <StarRating
            readOnly
            size="sm"
            value={list.rating}
            ariaLabel={`Hodnocení ${list.rating} z 5`}
          />
        )}
        {isShared && (
          <span>
            <SharedWith list={list}>{list.sharedBy ? null : "Sdíleno"}</SharedWith>
          </span>
        )}
        {list.isPublished && (
          <span>
            <PublishedNote />
          </span>
        )}
        {explorerNote && <span>{explorerNote}</span>}
        <span>{formatShortDate(list.createdAt)}</span>
      </div>
      <div className="hero-bar">
        <i style={{ width: `${pct}%` }} />
      </div>
    </div>
  );
}
