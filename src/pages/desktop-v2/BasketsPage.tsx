import { Page } from "framework7-react";
import { Calendar, Ellipsis, LayoutGrid, Plus, Rows3, ShoppingBag } from "lucide-react";
import { useAuth } from "../../auth/useAuth";
import { useBasketTabs } from "../../lists/home/basketTabs";
import { remindDateText, shopColor } from "../../lists/home/overview";
import { ListIcon } from "../../lists/parts/ListIcon";
import { Avatar } from "../../shell/controls/Avatar";
import { IconButton, ToolbarButton } from "../../shell/ds/buttons";
import { Chip, InitialsAvatar } from "../../shell/ds/chips";
import { PageToolbar } from "../../shell/ds/PageToolbar";
import { PillTabs } from "../../shell/ds/PillTabs";
import { PulseIcon } from "../../shell/ds/PulseIcon";
import { ProgressBar } from "../../shell/ds/progress";
import { childItems } from "../../state/listModel/itemTree";
import { listTotals } from "../../state/listModel/listTotals";
import { initialsOf } from "../../utils/initialsOf";
import "../../shell/ds/rows.css";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { markupToText } from "../../shell/richtext/markdown";
import { useDialogs } from "../../shell/useDialogs";
import { colorHex } from "../../state/colors";
import type { ShoppingList } from "../../state/types";
import { useAppState } from "../../state/useAppState";
import { useSettings } from "../../state/useSettings";
import { formatCzk } from "../../utils/czechFormats";
import "./BasketsPage.css";

export default function BasketsPage() {
  const { tab, setTab, tabs, inRows, setInRows, shown } = useBasketTabs();
  const { createBasket } = useDialogs();
  return (
    <Page name="baskets" className="ds ds-page" pageContent={false}>
      <PageToolbar
        right={
          <>
            <IconButton
              icon={<LayoutGrid />}
              label="Mřížka"
              active={!inRows}
              onClick={() => setInRows(false)}
            />
            <IconButton
              icon={<Rows3 />}
              label="Seznam"
              active={inRows}
              onClick={() => setInRows(true)}
            />
            <ToolbarButton primary icon={<Plus />} onClick={createBasket}>
              Nový košík
            </ToolbarButton>
          </>
        }
      >
        <h1 className="ds-page-toolbar__title">Košíky</h1>
        <PillTabs
          tabs={tabs.map(({ count, ...rest }) => (rest.id === "all" ? rest : { ...rest, count }))}
          value={tab}
          onChange={setTab}
          prefix="baskets"
        />
      </PageToolbar>
      <div className="ds-page__body">
        {shown.length === 0 ? (
          <div className="ds-empty">
            <PulseIcon icon={<ShoppingBag />} />
            <span>
              {tab === "done"
                ? "Žádné hotové košíky."
                : "Zatím žádné košíky. Nový založíte tlačítkem nahoře."}
            </span>
          </div>
        ) : (
          <div className={inRows ? "basket-cards basket-cards--rows" : "basket-cards"}>
            {shown.map((list) => (
              <BasketCard key={list.id} list={list} />
            ))}
          </div>
        )}
      </div>
    </Page>
  );
}

const previewed = 3;

function BasketCard({ list }: { list: ShoppingList }) {
  const { prefs } = useSettings();
  const { navigate } = useNavigation();
  const stores = useAppState((state) => state.stores);
  const { count, done, price, pct } = listTotals(list.items, prefs);
  const next = childItems(list.items).filter(({ checked }) => !checked);
  const color = colorHex(list.color);
  const date = remindDateText(list);
  const open = () => navigate("detail", { id: list.id });
  return (
    <div className="ds-card ds-card--action basket link-card">
      <header className="basket__top">
        <span
          className="ds-tile"
          style={{ "--tile": `${color}22`, "--size": "var(--card-picture)" }}
        >
          <span className="ds-emoji">
            <ListIcon list={list} />
          </span>
        </span>
        <span className="ds-row__actions">
          <IconButton
            icon={<Ellipsis />}
            label="Menu košíku"
            onClick={() => navigate("listMenu", { id: list.id })}
          />
        </span>
      </header>
      <div>
        <h2 className="ds-heading basket__name">
          <button type="button" className="card-link" onClick={open}>
            {list.name}
          </button>
        </h2>
        <p className="ds-muted ds-ellipsis">{markupToText(list.description) || "Bez popisu"}</p>
      </div>
      <ul className="basket__preview">
        {next.slice(0, previewed).map(({ id, name }) => (
          <li key={id}>
            <span className="ds-ellipsis">{name}</span>
          </li>
        ))}
        {!next.length && count > 0 && <li className="is-all-done">Vše nakoupeno ✓</li>}
      </ul>
      <p className="basket__meta">
        <span>
          {done}/{count} položek
        </span>
        {price !== null && <b>{formatCzk(price)}</b>}
      </p>
      <ProgressBar value={pct} color={color} />
      <footer className="basket__foot">
        {list.shop ? (
          <Chip color={shopColor(stores, list.shop)}>{list.shop}</Chip>
        ) : (
          <Chip>Bez obchodu</Chip>
        )}
        {date && (
          <Chip>
            <Calendar /> {date}
          </Chip>
        )}
        <Owner list={list} />
      </footer>
    </div>
  );
}

function Owner({ list }: { list: ShoppingList }) {
  const { user } = useAuth().auth;
  if (list.sharedBy) {
    return <InitialsAvatar size={18} initials={initialsOf(list.sharedBy)} title={list.sharedBy} />;
  }
  const name = user?.name || "Uživatel";
  return (
    <Avatar avatar={user?.avatar} initials={user?.initials || initialsOf(name)} title={name} />
  );
}
