import { useAtomValue } from "jotai";
import { useMapSymbols } from "../../catalogue/useMapSymbols";
import { itemsPreviewAtom, placesPreviewAtom } from "../../state/dictationPreview";
import { commitIngredientsPreview, commitPlacesPreview } from "../dictation/previews";
import { IngredientsPreviewSheet } from "./IngredientsPreviewSheet";
import { PlacesPreviewSheet } from "./PlacesPreviewSheet";

/** The sheets in which the user confirms what was read. Mounted once, whatever page is showing. */
export default function DictationPreviews() {
  const dishes = useAtomValue(itemsPreviewAtom);
  const found = useAtomValue(placesPreviewAtom);
  const { symbols } = useMapSymbols();
  if (dishes) {
    return (
      <IngredientsPreviewSheet
        {...dishes}
        onCancel={() => commitIngredientsPreview()}
        onConfirm={commitIngredientsPreview}
      />
    );
  }
  return (
    found && (
      <PlacesPreviewSheet
        key={found.places[0]?.key}
        places={found.places}
        symbols={symbols}
        onCancel={() => commitPlacesPreview()}
        onConfirm={commitPlacesPreview}
      />
    )
  );
}
