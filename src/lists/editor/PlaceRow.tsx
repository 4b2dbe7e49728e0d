import { use, useState } from "react";
import { hapticTap } from "../../native/hapticTap";
import { formatCoordinates, isPoint } from "../../utils/geo";
import { PlaceParts } from "../placeParts";
import { FormRow } from "./FormRow";
import type { ItemFieldProps } from "./itemForm";

/** The place of an item or task, with the map picker that it opens. */
export function PlaceRow({ form, edit, readOnly }: ItemFieldProps) {
  const { ItemPlacePicker } = use(PlaceParts);
  const [picking, setPicking] = useState(false);
  const place = form.addr || (isPoint(form) && formatCoordinates(form));
  const label = place || "Nepřiřazeno";
  return (
    <>
      <FormRow
        icon="📍"
        label={label}
        ariaLabel={`Místo: ${label}`}
        onPress={readOnly ? undefined : () => setPicking(true)}
        clear={
          !readOnly &&
          Boolean(place) && {
            label: "Odebrat místo",
            run: () => edit({ addr: "", lat: null, lng: null }),
          }
        }
      />
      {picking && (
        <ItemPlacePicker
          place={form}
          onCancel={() => setPicking(false)}
          onPick={(picked) => {
            edit(picked);
            setPicking(false);
            hapticTap();
          }}
        />
      )}
    </>
  );
}
