import { Page } from "framework7-react";
import RecipesBoard from "../../recipes/overview/RecipesBoard";
import { MicIcon, PlusIcon } from "../../shell/icons";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { useAppState } from "../../state/useAppState";

export default function RecipesPage() {
  const { navigate, up } = useNavigation();
  const count = useAppState((state) => state.recipes.length);
  return (
    <Page name="recipes" className="desk-page ends-above-dock">
      <SubHeader
        title={<>Recepty {count > 0 && <span className="count-badge">{count}</span>}</>}
        onBack={up}
        extra={
          <>
            <button type="button" className="btn btn--text" onClick={() => navigate("recipeVoice")}>
              <MicIcon />
              Nadiktovat recept
            </button>
            <button
              type="button"
              className="btn btn--primary"
              onClick={() => navigate("recipeNew")}
            >
              <PlusIcon />
              Nový recept
            </button>
          </>
        }
      />
      <RecipesBoard />
    </Page>
  );
}
