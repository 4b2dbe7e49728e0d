import { FormRow } from "./FormRow";
import type { ItemFieldProps } from "./itemForm";

export function PlaceRow({ form: { addr, lat, lng }, edit, readOnly }: ItemFieldProps) {
  const coordinates = [lat, lng].flatMap((value) => (value === null ? [] : [value.toFixed(5)]));
  if (!addr && !coordinates.length) return null;
  return (
    <FormRow
      icon="📍"
      label={addr || coordinates.join(", ")}
      clear={
        !readOnly && {
          label: "Odebrat místo",
          run: () => edit({ addr: "", lat: null, lng: null }),
        }
      }
    />
  );
}
