import { Page } from "framework7-react";
import { useAtomValue } from "jotai";
import { RecipeHero } from "../../recipes/board/RecipeHero";
import { RecipeRowBoard } from "../../recipes/board/RecipeRowBoard";
import { mealTypeLabel, useMealTypes } from "../../recipes/mealTypes";
import { recipeTimeLabel, servingsLabel, statedServings } from "../../recipes/recipeLabels";
import { useRecipe } from "../../recipes/useRecipes";
import { EmptyState } from "../../shell/controls/EmptyState";
import { MenuIcon } from "../../shell/icons";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { recipeTabAtom } from "../../state/interfaceAtoms";

export default function RecipeDetailPage({ id }: { id: string }) {
  const { navigate, up } = useNavigation();
  const { mealTypes } = useMealTypes();
  const tab = useAtomValue(recipeTabAtom);
  const recipe = useRecipe(id);
  if (!recipe) {
    return (
      <Page name="recipe-detail">
        <SubHeader title="Recept" onBack={up} />
        <EmptyState emoji="🍳" title="Recept se nenašel" />
      </Page>
    );
  }

  const servings = statedServings(recipe);
  const facts = [
    mealTypeLabel(recipe.meal, mealTypes),
    recipeTimeLabel(recipe),
    servings && servingsLabel(servings),
    recipe.locked && "🔒",
  ];
  return (
    <Page name="recipe-detail" className="ends-above-dock">
      <SubHeader
        title={recipe.name}
        subtitle={facts.filter(Boolean).join(" · ")}
        onBack={up}
        action={() => navigate("recipeMenu", { id })}
        actionLabel="Menu receptu"
        actionIcon={<MenuIcon />}
      />
      <RecipeHero recipe={recipe} />
      <RecipeRowBoard recipe={recipe} mode={tab} />
    </Page>
  );
}
