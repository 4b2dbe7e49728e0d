import { navigation } from "../shell/navigation/useNavigation";
import { OverlaySheet } from "../shell/sheets/OverlaySheet";
import { MapSymbolPicker } from "./MapSymbolPicker";
import { useMapSymbols } from "./useMapSymbols";

interface MapPlaceCategoryPickerProps {
  value?: string | null;
  /** Also called before the sheet for a new symbol opens. */
  onCancel: () => void;
  onPick: (code: string) => void;
}

/** The symbol picker as a sheet. Closing it after a pick is up to the caller. */
export function MapPlaceCategoryPicker({ value, onCancel, onPick }: MapPlaceCategoryPickerProps) {
  const { symbols, custom } = useMapSymbols();
  return (
    <OverlaySheet
      title="Kategorie místa"
      subtitle="Typ místa z mapy — ne nákupní košík"
      onClose={onCancel}
    >
      <MapSymbolPicker
        symbols={symbols}
        custom={custom}
        value={value}
        onPick={onPick}
        onCreateCustom={() => {
          onCancel();
          navigation.navigate("mapCategoryNew");
        }}
      />
      <div className="sheet-foot">
        <button type="button" className="btn" onClick={onCancel}>
          Zrušit
        </button>
      </div>
    </OverlaySheet>
  );
}
