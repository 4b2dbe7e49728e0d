import { Plus } from "lucide-react";
import { defaultMapSymbol, mapSymbolColor } from "../../catalogue/mapSymbols";
import { useMapSymbols } from "../../catalogue/useMapSymbols";
import { StarRating } from "../../shell/controls/StarRating";
import { ModalField, modalInputClass } from "../../shell/ds/formParts";
import { useLeaveDialog } from "../../shell/ds/Modal";
import { ModalForm } from "../../shell/ds/ModalForm";
import { framePart } from "../../shell/framePart";
import { navigation } from "../../shell/navigation/useNavigation";
import { isEdited, useEdits } from "../../shell/useEdits";
import { showToast } from "../../state/toast";
import type { MapPlace } from "../../state/types";
import { defaultMapyConfig } from "../../sync/calls/mapy";
import { hasPlaceCoords, type Point } from "../../utils/geo";
import { readLastMapPosition } from "../lastPosition";
import "./PlaceForm.css";
import { PlaceSymbolMenu } from "./PlaceSymbolMenu";
import {
  fieldsOfPlace,
  type PlaceFields,
  saveNewPlace,
  savePlaceChanges,
  symbolChoice,
  unsavedPlaceText,
} from "./placeFields";

const PlaceFormMap = framePart("PlaceFormMap", () => import("./PlaceFormMap"));

export type PlaceEdits = Partial<PlaceFields & { movedTo: Point }>;

interface PlaceFormProps {
  /** Absent for a new place, which starts from the draft. */
  place?: MapPlace;
  draft?: Partial<MapPlace>;
  start?: PlaceEdits;
  onCreated?: (place: MapPlace) => void;
  onClose: () => void;
  onDelete: (edits: PlaceEdits) => void;
}

/** Where the pin waits for a saved place that has lost its position. */
function parkingPosition(): Point {
  const { defaultLat: lat, defaultLng: lng } = defaultMapyConfig;
  return readLastMapPosition() ?? { lat, lng };
}

export function PlaceForm({ place, draft, start, onCreated, onClose, onDelete }: PlaceFormProps) {
  const { symbols } = useMapSymbols();
  const leave = useLeaveDialog(onClose);
  const { edits, edit, saveOnce } = useEdits<PlaceEdits>(start);
  const source = place ?? draft;
  const { movedTo, ...typed } = edits;
  const form = { ...fieldsOfPlace(source), ...typed };
  const position = movedTo ?? (hasPlaceCoords(source) ? source : null);
  const pin = position ?? (place && parkingPosition());
  const choice = symbolChoice(form.symbol, symbols);
  const color = mapSymbolColor(form.symbol ?? defaultMapSymbol, symbols);
  const hasName = form.name.trim() !== "";

  const isChanged = isEdited({ ...fieldsOfPlace(source), movedTo: undefined }, edits);

  const write = () => {
    if (place) {
      savePlaceChanges(place, form, movedTo);
      showToast("Místo uloženo");
    } else if (position) {
      const created = saveNewPlace(form, position, symbols);
      onCreated?.(created);
    } else return false;
    return true;
  };
  const submit = () => {
    if (!hasName) showToast("Zadej název místa");
    const isSaved = hasName && saveOnce(write);
    if (isSaved) onClose();
    return isSaved;
  };

  return (
    <ModalForm
      testId="place-form"
      icon={<span className="ds-emoji">{choice.emoji}</span>}
      tint={`${color}22`}
      ink={color}
      title={place ? "Upravit místo" : "Uložit místo"}
      sub={place && position ? place.addr || place.name : "Přetáhni špendlík nebo uprav adresu."}
      submit={place ? "Uložit změny" : "Uložit místo"}
      submitDisabled={!hasName}
      onSubmit={submit}
      onCancel={onClose}
      unsavedText={isChanged && unsavedPlaceText}
      onDelete={place && (() => onDelete(edits))}
    >
      {pin && (
        <div className="place-form__map">
          <PlaceFormMap
            lat={pin.lat}
            lng={pin.lng}
            color={color}
            emoji={choice.emoji}
            onMove={(lat, lng) => edit({ movedTo: { lat, lng } })}
          />
        </div>
      )}
      <ModalField label="Název">
        <input
          className={modalInputClass}
          placeholder="Např. Oblíbená pekárna"
          autoComplete="off"
          value={form.name}
          onChange={({ target }) => edit({ name: target.value })}
        />
      </ModalField>
      <ModalField label="Adresa">
        <input
          className={modalInputClass}
          placeholder="Ulice, město"
          autoComplete="off"
          value={form.addr}
          onChange={({ target }) => edit({ addr: target.value })}
        />
      </ModalField>
      <div className="place-form__pair">
        <div>
          <div className="ds-field__label">
            Kategorie
            <button
              type="button"
              className="place-form__link"
              onClick={() => leave(() => navigation.navigate("mapCategoryNew"))}
            >
              <Plus />
              Nová kategorie
            </button>
          </div>
          <PlaceSymbolMenu
            className={modalInputClass}
            symbols={symbols}
            value={form.symbol}
            meta={choice}
            onPick={(symbol) => edit({ symbol })}
          />
        </div>
        <div>
          <div className="ds-field__label">Hodnocení</div>
          <StarRating
            value={form.rating}
            ariaLabel="Hodnocení místa"
            onChange={(rating) => edit({ rating })}
          />
        </div>
      </div>
    </ModalForm>
  );
}
