import type { Router } from "framework7/types";
import { useId, useState } from "react";
import { MapPlaceCategoryPicker } from "../../catalogue/MapPlaceCategoryPicker";
import { useMapSymbols } from "../../catalogue/useMapSymbols";
import { FormFooter } from "../../shell/sheets/FormFooter";
import "../../lists/editor/ItemEditor.css";
import {
  fieldsOfPlace,
  type PlaceFields,
  placeFromUrl,
  saveNewPlace,
  savePlaceChanges,
  symbolChoice,
  unsavedPlaceText,
} from "../../map/places/placeFields";
import { askToRemovePlace } from "../../map/places/placeRemoval";
import { useMapPlaces } from "../../map/useMapPlaces";
import { StarRating } from "../../shell/controls/StarRating";
import { ChevronRightIcon, TrashIcon } from "../../shell/icons";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { RoutedSheet } from "../../shell/sheets/RoutedSheet";
import { SheetPopupHeader } from "../../shell/sheets/SheetPopupHeader";
import { useUnsavedChangesGuard } from "../../shell/sheets/useUnsavedChangesGuard";
import { isEdited, useEdits } from "../../shell/useEdits";
import { showToast } from "../../state/toast";
import { isPoint } from "../../utils/geo";
import "./MapPlaceEditPage.css";

interface MapPlaceEditPageProps {
  /** Absent for a new place, which starts from the query. */
  id?: string;
  f7route: Router.Route;
}

export default function MapPlaceEditPage({ id, f7route }: MapPlaceEditPageProps) {
  const addressId = useId();
  const { symbols } = useMapSymbols();
  const { mapPlaces } = useMapPlaces();
  const place = mapPlaces.find((candidate) => candidate.id === id);
  const [draft] = useState(() => (id ? null : placeFromUrl(f7route.url)));
  const [picking, setPicking] = useState(false);

  // A deleted place stays on the screen while the sheet closes.
  const [source, setSource] = useState(place ?? draft);
  if (place && place !== source) setSource(place);
  const { edits, edit, saveOnce } = useEdits<PlaceFields>();
  const stored = fieldsOfPlace(source);
  const form = { ...stored, ...edits };
  const hasName = form.name.trim() !== "";
  const { emoji, label } = symbolChoice(form.symbol, symbols);

  const write = () => {
    if (place) savePlaceChanges(place, form);
    else if (isPoint(draft)) saveNewPlace(form, draft, symbols);
    else return false;
    return true;
  };

  const save = () => {
    if (!hasName) showToast("Zadej název místa");
    return hasName && saveOnce(write);
  };
  const { back } = useNavigation();
  const mayClose = useUnsavedChangesGuard({
    text: unsavedPlaceText,
    // A deleted place can't be saved any more.
    isChanged: (place ?? draft) !== null && isEdited(stored, edits),
    onSave: save,
    onLeave: back,
  });

  return (
    <RoutedSheet variant="popup" pinKey={`map-place-${id ?? "new"}`} canClose={mayClose}>
      {({ cancel, closeRoute }) => {
        const saveAndClose = () => {
          if (save()) closeRoute();
        };
        return (
          <>
            <SheetPopupHeader
              title={id ? "Detail místa" : "Nové místo"}
              closeLabel="Zrušit"
              onClose={cancel}
              onSave={saveAndClose}
              saveDisabled={!hasName}
            />
            <form
              className="item-editor"
              onSubmit={(event) => {
                event.preventDefault();
                saveAndClose();
              }}
            >
              <input
                className="field item-name-field"
                placeholder="Název místa"
                aria-label="Název místa"
                autoComplete="off"
                value={form.name}
                onChange={({ target }) => edit({ name: target.value })}
              />
              <label className="field-label" htmlFor={addressId}>
                Adresa
              </label>
              <input
                id={addressId}
                className="field"
                placeholder="Adresa"
                autoComplete="off"
                value={form.addr}
                onChange={({ target }) => edit({ addr: target.value })}
              />
              <h3 className="field-label">Kategorie</h3>
              <button
                type="button"
                className="field pick"
                aria-label={`Kategorie: ${label}`}
                onClick={() => setPicking(true)}
              >
                <span className="emoji">{emoji}</span>
                <span>{label}</span>
                <ChevronRightIcon className="set-arrow" />
              </button>
              <div className="inline-field">
                <span>Hodnocení</span>
                <StarRating
                  value={form.rating}
                  ariaLabel="Hodnocení místa"
                  onChange={(rating) => edit({ rating })}
                />
              </div>
              <FormFooter submitLabel="Uložit" submitDisabled={!hasName} onCancel={cancel}>
                {place && (
                  <button
                    type="button"
                    className="icon-btn place-sheet__delete"
                    aria-label="Odstranit z mapy"
                    title="Odstranit z mapy"
                    onClick={async () => (await askToRemovePlace(place)) && closeRoute()}
                  >
                    <TrashIcon />
                  </button>
                )}
              </FormFooter>
            </form>
            {picking && (
              <MapPlaceCategoryPicker
                value={form.symbol}
                onCancel={() => setPicking(false)}
                onPick={(symbol) => {
                  edit({ symbol });
                  setPicking(false);
                }}
              />
            )}
          </>
        );
      }}
    </RoutedSheet>
  );
}
