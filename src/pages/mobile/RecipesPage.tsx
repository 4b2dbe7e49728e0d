import { Page } from "framework7-react";
import RecipesBoard from "../../recipes/overview/RecipesBoard";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";

export default function RecipesPage() {
  const { up } = useNavigation();
  return (
    <Page name="recipes">
      <SubHeader title="Recepty" subtitle="Ingredience i postup na jednom místě" onBack={up} />
      <RecipesBoard />
    </Page>
  );
}
