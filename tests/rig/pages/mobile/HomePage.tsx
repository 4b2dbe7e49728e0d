/*
 * Serves as the starting point for navigation tests: buttons open the map and a recipe step by
 * route name, while the links lead to lists and the basket by path.
 */
import { useNavigation } from "../../../../src/shell/navigation/useNavigation";
import { RigButton, RigLinks, RigPage } from "../../RigPage";

export default function HomePage() {
  const { navigate } = useNavigation();
  return (
    <RigPage title="Domů">
      <RigButton onPress={() => navigate("mapPlaces")}>Mapa</RigButton>
      <RigButton onPress={() => navigate("recipeRow", { id: "kolac", kind: "step" })}>
        Krok
      </RigButton>
      <RigLinks to={["/list/a", "/list/b", "/basket", "/list/new"]} />
    </RigPage>
  );
}
