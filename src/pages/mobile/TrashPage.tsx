import { Page } from "framework7-react";
import { ListIcon } from "../../lists/parts/ListIcon";
import { confirmEmptying, confirmPurge } from "../../lists/trash/trashDialogs";
import { trashDaysLeft, trashRetentionDays } from "../../lists/trash/trashExpiry";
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
  return (
    <Page name="trash">
      <SubHeader
        title="Koš"
        subtitle={`Smazané košíky tu počkají ${trashRetentionDays} dní`}
        onBack={up}
      />
      {trash.length === 0 ? (
        <EmptyState
          emoji="🗑️"
          title="Koš je prázdný"
          hint="Smazaný košík se tu objeví a dá se vrátit zpátky"
        />
      ) : (
        <>
          {trash.map((list) => (
            <TrashedList key={list.id} list={list} />
          ))}
          <button
            type="button"
            className="btn btn--danger btn--wide"
            onClick={async () => {
              if (await confirmEmptying()) emptyTrash();
            }}
          >
            Vysypat koš
          </button>
        </>
      )}
    </Page>
  );
}

function TrashedList({ list }: { list: ShoppingList }) {
  const { restoreList, purgeList } = useTrash();
  const { navigate } = useNavigation();
  const days = trashDaysLeft(list);
  const open = () => navigate("detail", { id: list.id, from: "trash" });
  return (
    <div className="pane trash-entry link-card">
      <span className="trash-entry__icon" aria-hidden>
        <ListIcon list={list} />
      </span>
      <div className="trash-entry__text">
        <h2>
          <button type="button" className="card-link" onClick={open}>
            {list.name}
          </button>
        </h2>
        <p>
          {`Odstraněno ${trashWhenText(list.deletedAt)}`.trim()} · {liveItems(list.items).length}{" "}
          položek
        </p>
        <p>{days === 1 ? "zmizí za 1 den" : `zmizí za ${days} dní`}</p>
      </div>
      <button type="button" className="pill" onClick={() => restoreList(list.id)}>
        Vrátit
      </button>
      <button
        type="button"
        className="icon-btn"
        aria-label={`Smazat ${list.name || "košík"} nadobro`}
        onClick={async () => {
          if (await confirmPurge(list)) purgeList(list.id);
        }}
      >
        <TrashIcon />
      </button>
    </div>
  );
}
