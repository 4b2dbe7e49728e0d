import { Page } from "framework7-react";
import { ListIcon } from "../../lists/parts/ListIcon";
import { confirmEmptying, confirmPurge } from "../../lists/trash/trashDialogs";
import { trashDaysLeft, trashRetentionDays, urgentDays } from "../../lists/trash/trashExpiry";
import { trashWhenText } from "../../lists/trash/trashWhenText";
import { useTrash } from "../../lists/trash/useTrash";
import { EmptyState } from "../../shell/controls/EmptyState";
import { TrashIcon } from "../../shell/icons";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { liveItems } from "../../state/listModel/itemTree";
import type { ShoppingList } from "../../state/types";
import "./TrashPage.css";

export default function TrashPage() {
  const { trash, emptyTrash } = useTrash();
  const { up } = useNavigation();
  const empty = async () => {
    if (await confirmEmptying()) emptyTrash();
  };
  return (
    <Page name="trash">
      <SubHeader
        title={<>Koš {trash.length > 0 && <span className="count-badge">{trash.length}</span>}</>}
        onBack={up}
        extra={
          trash.length > 0 && (
            <button type="button" className="btn btn--danger" onClick={empty}>
              Vysypat koš
            </button>
          )
        }
      />
      <div className="desk-col">
        <p className="sheet-sub">
          Smazané položky se po {trashRetentionDays} dnech odstraní nadobro.
        </p>
        {trash.length === 0 ? (
          <EmptyState
            emoji="🗑️"
            title="Koš je prázdný"
            hint="Smazané košíky, položky a recepty se objeví tady."
          />
        ) : (
          <div className="pane">
            <table className="trash-table">
              <thead>
                <tr>
                  <th>Název</th>
                  <th>Typ</th>
                  <th>Smazáno</th>
                  <th>Zbývá</th>
                  <th aria-label="Akce" />
                </tr>
              </thead>
              <tbody>
                {trash.map((list) => (
                  <TrashedList key={list.id} list={list} />
                ))}
              </tbody>
            </table>
          </div>
        )}
      </div>
    </Page>
  );
}

function TrashedList({ list }: { list: ShoppingList }) {
  const { restoreList, purgeList } = useTrash();
  const { navigate } = useNavigation();
  const count = liveItems(list.items).length;
  const days = trashDaysLeft(list);
  const open = () => navigate("detail", { id: list.id, from: "trash" });
  return (
    <tr className="link-card">
      <td>
        <span className="trash-table__name">
          <span aria-hidden>
            <ListIcon list={list} />
          </span>
          <span>
            <button type="button" className="card-link" onClick={open}>
              {list.name}
            </button>
            {count > 0 && <small className="set-hint">{count} položek</small>}
          </span>
        </span>
      </td>
      <td>Košík</td>
      <td>{trashWhenText(list.deletedAt) || "—"}</td>
      <td className="trash-table__left">
        <i
          className={days < urgentDays ? "is-urgent" : undefined}
          style={{ width: `${(days / trashRetentionDays) * 100}%` }}
        />
        {days} dní
      </td>
      <td className="trash-table__actions">
        <button type="button" className="btn btn--text" onClick={() => restoreList(list.id)}>
          Obnovit
        </button>
        <button
          type="button"
          className="btn btn--text"
          onClick={async () => {
            if (await confirmPurge(list)) purgeList(list.id);
          }}
        >
          <TrashIcon /> Smazat
        </button>
      </td>
    </tr>
  );
}
