import { Page } from "framework7-react";
import { useAtomValue } from "jotai";
import { Info, RotateCcw, Trash } from "lucide-react";
import { useState } from "react";
import { IconButton, ToolbarButton } from "../../shell/ds/buttons";
import { ConfirmDialog } from "../../shell/ds/ConfirmDialog";
import { Chip } from "../../shell/ds/chips";
import { Modal } from "../../shell/ds/Modal";
import { PageToolbar } from "../../shell/ds/PageToolbar";
import { PulseIcon } from "../../shell/ds/PulseIcon";
import { ProgressBar } from "../../shell/ds/progress";
import "../../shell/ds/rows.css";
import { allTrash, type TrashRow } from "../../lists/trash/allTrash";
import { trashDaysLeft, trashRetentionDays, urgentDays } from "../../lists/trash/trashExpiry";
import { useTrash } from "../../lists/trash/useTrash";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { mapSymbolsAtom } from "../../state/appState";
import { showToast } from "../../state/toast";
import { counted } from "../../utils/counted";
import { formatDate, relativeTimeCs } from "../../utils/czechFormats";
import "./TrashPage.css";

export default function TrashPage() {
  const trash = useTrash();
  const rows = allTrash(trash, useAtomValue(mapSymbolsAtom));
  const [toPurge, setToPurge] = useState<TrashRow | "all" | null>(null);

  const closeDialog = () => setToPurge(null);
  const confirm = () => {
    if (toPurge === "all") {
      trash.emptyTrash();
      trash.emptyRecipeTrash();
      trash.emptyMapPlaceTrash();
      showToast("Koš vysypán");
    } else if (toPurge) {
      toPurge.purge();
      showToast(`„${toPurge.name}“ ${toPurge.purged}`);
    }
    closeDialog();
  };

  return (
    <Page name="trash" className="ds ds-page" pageContent={false}>
      <PageToolbar
        right={
          rows.length > 0 && (
            <ToolbarButton icon={<Trash />} onClick={() => setToPurge("all")}>
              Vysypat koš
            </ToolbarButton>
          )
        }
      >
        <h1 className="ds-page-toolbar__title">
          Koš <span className="ds-muted">{rows.length}</span>
        </h1>
      </PageToolbar>
      <div className="ds-page__body">
        <p className="trash-note">
          <Info />
          Smazané košíky, recepty a místa se po {trashRetentionDays} dnech odstraní nadobro.
        </p>
        {rows.length === 0 ? (
          <div className="ds-empty">
            <PulseIcon icon={<Trash />} />
            <b>Koš je prázdný</b>
            <span>Smazané košíky, recepty a místa se objeví tady.</span>
          </div>
        ) : (
          <>
            <div className="trash-row trash-row--head">
              <span>Název</span>
              <span>Typ</span>
              <span>Smazáno</span>
              <span>Zbývá</span>
            </div>
            <div className="ds-rows">
              {rows.map((row) => (
                <DeletedRecord
                  key={`${row.kind}-${row.id}`}
                  row={row}
                  onPurge={() => setToPurge(row)}
                />
              ))}
            </div>
          </>
        )}
      </div>
      <Modal open={toPurge !== null} onClose={closeDialog} confirming>
        {toPurge && (
          <ConfirmDialog
            title={toPurge === "all" ? "Vysypat koš?" : `Smazat „${toPurge.name}“ nadobro?`}
            text={
              toPurge === "all"
                ? "Košíky, recepty a místa v koši se smažou nadobro i s položkami a fotkami. Vrátit to nepůjde."
                : toPurge.loss
            }
            confirmLabel={toPurge === "all" ? "Vysypat koš" : "Smazat nadobro"}
            onCancel={closeDialog}
            onConfirm={confirm}
          />
        )}
      </Modal>
    </Page>
  );
}

function DeletedRecord({ row, onPurge }: { row: TrashRow; onPurge: () => void }) {
  const { navigate } = useNavigation();
  const days = trashDaysLeft(row);
  const open = () => navigate("detail", { id: row.id, from: "trash" });
  return (
    <div className="ds-row trash-row link-card">
      <span className="trash-row__name">
        <span className="ds-emoji" aria-hidden>
          {row.icon}
        </span>
        {row.kind === "list" ? (
          <button type="button" className="card-link ds-ellipsis" onClick={open}>
            {row.name}
          </button>
        ) : (
          <span className="ds-ellipsis">{row.name}</span>
        )}
        {row.note && <span className="ds-muted ds-ellipsis">{row.note}</span>}
      </span>
      <span>
        <Chip>{row.type}</Chip>
      </span>
      <span className="ds-muted" title={formatDate(row.deletedAt)}>
        {relativeTimeCs(row.deletedAt) || "—"}
      </span>
      <span className="trash-row__left ds-muted">
        <ProgressBar
          value={(days / trashRetentionDays) * 100}
          color={days < urgentDays ? "var(--color-danger)" : undefined}
        />
        {counted(days, "den", "dny", "dní")}
      </span>
      <span className="ds-row__actions">
        <IconButton
          icon={<RotateCcw />}
          label="Obnovit"
          onClick={() => {
            row.restore();
            showToast(`„${row.name}“ ${row.restored}`);
          }}
        />
        <IconButton icon={<Trash />} label="Smazat" onClick={onPurge} />
      </span>
    </div>
  );
}
