import { useAtom } from "jotai";
import { ConfirmDialog } from "../../shell/ds/ConfirmDialog";
import { Modal } from "../../shell/ds/Modal";
import { useDeleteConfirmation } from "../../shell/ds/useDeleteConfirmation";
import type { MapPlace } from "../../state/types";
import { useMapPlaces } from "../useMapPlaces";
import { type PlaceEdits, PlaceForm } from "./PlaceForm";
import { placeDialogAtom } from "./placeDialogAtom";
import { removePlaceWithUndo } from "./placeRemoval";

/** Saves, changes or deletes a place, over any page of the newer desktop design. */
export default function PlaceDialog() {
  const [request, setRequest] = useAtom(placeDialogAtom);
  const { mapPlaces } = useMapPlaces();
  const place = mapPlaces.find(({ id }) => id === request?.placeId);
  const { isAsking, keptEdits, ask, keepRecord } = useDeleteConfirmation<PlaceEdits>(request);
  const close = () => setRequest(null);

  const remove = (removed: MapPlace) => {
    close();
    removePlaceWithUndo(removed, removed.sharedBy ? "Místo smazáno" : "Místo přesunuto do Koše");
  };

  const toDelete = (isAsking || request?.confirm) && place;
  return (
    <Modal
      open={request !== null}
      onClose={close}
      confirming={Boolean(toDelete)}
      testId="place-dialog"
    >
      {toDelete ? (
        <ConfirmDialog
          key="confirm"
          testId="place-confirm-delete"
          title={toDelete.name ? `Smazat místo „${toDelete.name}“?` : "Smazat místo?"}
          text={
            toDelete.sharedBy
              ? `Místo zmizí z mapy i ze seznamu uložených míst. Přesune se do Koše vlastníka mapy (${toDelete.sharedBy}).`
              : "Místo se přesune do Koše, odkud ho můžeš vrátit."
          }
          onCancel={request?.confirm ? () => setRequest({ placeId: toDelete.id }) : keepRecord}
          onConfirm={() => remove(toDelete)}
        />
      ) : (
        request && (
          <PlaceForm
            key={place?.id ?? "new"}
            place={place}
            draft={request.draft}
            start={keptEdits}
            onCreated={request.onCreated}
            onClose={close}
            onDelete={ask}
          />
        )
      )}
    </Modal>
  );
}
