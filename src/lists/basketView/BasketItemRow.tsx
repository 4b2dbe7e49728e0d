import { Bell, BellOff, Calendar, Camera, ListTree, MapPin } from "lucide-react";
import { memo } from "react";
import { AnimatedRow } from "../../shell/ds/animation";
import { CheckButton } from "../../shell/ds/CheckButton";
import { Chip, InitialsAvatar } from "../../shell/ds/chips";
import { initialsOf } from "../../utils/initialsOf";
import "../../shell/ds/rows.css";
import { currentCheckStage } from "../../state/checkStages";
import { colorHex, normalizeDtoColor } from "../../state/colors";
import { itemPrice } from "../../state/listModel/listTotals";
import { photoRefCount } from "../../state/photoRefs";
import { displayQty } from "../../state/quantities";
import type { ListItem, Prefs } from "../../state/types";
import { formatCzk, formatDayMonth } from "../../utils/czechFormats";
import "./BasketItemRow.css";

interface BasketItemRowProps {
  item: ListItem;
  prefs: Prefs;
  subCount: number;
  subDone: number;
  showsColor: boolean;
  showsQty: boolean;
  showsPrice: boolean;
  /** Set only in shared lists; empty when the author is unknown. */
  author: string | undefined;
  revealed: boolean;
  onOpen: ((itemId: string) => void) | undefined;
  onToggle: ((itemId: string) => void) | undefined;
}

/** An item's row. A click anywhere on it opens the item. */
export const BasketItemRow = memo(function BasketItemRow(props: BasketItemRowProps) {
  const { item, showsColor, showsQty, showsPrice, author, revealed, onOpen, onToggle } = props;
  const { id, name, checked = false } = item;
  const color = showsColor && normalizeDtoColor(item.color);
  const classes = ["ds-row", "basket-item", checked && "ds-row--done", revealed && "is-flashed"];
  return (
    <AnimatedRow
      className={classes.filter(Boolean).join(" ")}
      data-item-id={id}
      layout={false}
      initial={{ opacity: 0, y: -6 }}
      animate={{ opacity: 1, y: 0 }}
      onClick={() => onOpen?.(id)}
    >
      <CheckButton
        done={checked}
        label={`Koupeno: ${name}`}
        disabled={!onToggle}
        onClick={() => onToggle?.(id)}
      />
      <span className="basket-item__main">
        <span className="basket-item__name">
          {color && <span className="ds-dot" style={{ "--dot": colorHex(color) }} />}
          <button type="button" className="ds-row__name" data-row-stop={id}>
            {name}
          </button>
        </span>
        <ItemFacts {...props} />
      </span>
      <span className="basket-item__number">{showsQty && displayQty(item.qty)}</span>
      {showsPrice && (
        <span className="basket-item__number basket-item__price">{formatCzk(itemPrice(item))}</span>
      )}
      {author !== undefined && <ItemAuthor name={author} />}
    </AnimatedRow>
  );
});

function ItemFacts({ item, prefs, subCount, subDone }: BasketItemRowProps) {
  const stage = currentCheckStage(item, prefs);
  const photoCount = photoRefCount(item.photos);
  const day = formatDayMonth(item.occurAt, true);
  const reminds = item.remindEnabled ? "Připomenutí zapnuté" : "Bez připomenutí";
  return (
    <>
      {stage && <Chip>{[stage.icon, stage.name].filter(Boolean).join(" ")}</Chip>}
      {subCount > 0 && (
        <span className="basket-item__fact" title="Podpoložky">
          <ListTree />
          {subDone}/{subCount}
        </span>
      )}
      {photoCount > 0 && (
        <span className="basket-item__fact" title="Fotky">
          <Camera />
          {photoCount}
        </span>
      )}
      {(item.addr || typeof item.lat === "number") && (
        <span className="basket-item__fact" title={item.addr || "Místo"}>
          <MapPin />
        </span>
      )}
      {day && (
        <>
          <Chip>
            <Calendar />
            {day}
          </Chip>
          <span className="basket-item__fact" role="img" title={reminds} aria-label={reminds}>
            {item.remindEnabled ? <Bell /> : <BellOff />}
          </span>
        </>
      )}
    </>
  );
}

function ItemAuthor({ name }: { name: string }) {
  if (!name) return <span className="basket-item__nobody" />;
  return <InitialsAvatar initials={initialsOf(name)} title={name} />;
}
