/*
 * Opens two overlays in a page, one plain and one whose content leads to another route. A further
 * button opens the sheet for editing a place.
 */
import { useNavigation } from "../../../../src/shell/navigation/useNavigation";
import { RigOverlay } from "../../RigOverlay";
import { RigButton, RigPage } from "../../RigPage";

export default function MapPlacesPage() {
  const { navigate } = useNavigation();
  return (
    <RigPage title="Mapa">
      <RigOverlay name="Karta místa" />
      <RigOverlay name="Hledání">
        {(hide) => (
          <RigButton
            onPress={() => {
              // Hides the overlay in the same press that leaves, so the page isn't left with it
              // open underneath.
              hide();
              navigate("detail", { id: "b" });
            }}
          >
            Seznam b
          </RigButton>
        )}
      </RigOverlay>
      <RigButton onPress={() => navigate("mapPlaceEdit", "billa")}>Upravit místo</RigButton>
    </RigPage>
  );
}
