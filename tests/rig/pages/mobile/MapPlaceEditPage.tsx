/*
 * Combines in one routed sheet what can open above it: an overlay and a picker, which are held in
 * local state, and a category sheet, which has a route of its own. The header closes with one
 * function and saves with another, so both ways out can be tried.
 */
import { useNavigation } from "../../../../src/shell/navigation/useNavigation";
import { RoutedSheet } from "../../../../src/shell/sheets/RoutedSheet";
import { SheetPopupHeader } from "../../../../src/shell/sheets/SheetPopupHeader";
import { RigOverlay } from "../../RigOverlay";
import { RigButton } from "../../RigPage";
import { RigPicker } from "../../RigPicker";

export default function MapPlaceEditPage({ id }: { id: string }) {
  const { navigate } = useNavigation();
  return (
    <RoutedSheet pinKey={id}>
      {({ close, closeRoute }) => (
        <>
          <SheetPopupHeader title="Úprava místa" onClose={close} onSave={closeRoute} />
          <input aria-label="Název" defaultValue={id} />
          <RigOverlay name="Barva" />
          <RigPicker name="Symbol" />
          <RigButton onPress={() => navigate("cartCategoryPick")}>Vybrat kategorii</RigButton>
        </>
      )}
    </RoutedSheet>
  );
}
