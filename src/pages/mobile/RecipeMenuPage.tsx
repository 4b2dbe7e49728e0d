import { RecipeMenu } from "../../recipes/menu/RecipeMenu";
import { useRecipe } from "../../recipes/useRecipes";
import { RoutedSheet } from "../../shell/sheets/RoutedSheet";

export default function RecipeMenuPage({ id }: { id: string }) {
  const recipe = useRecipe(id);
  return (
    <RoutedSheet pinKey={`recipe-menu-${id}`}>
      {({ closeRoute }) => (
        <>
          <h2 className="sheet-title">
            {recipe ? [recipe.emoji, recipe.name].filter(Boolean).join(" ") : "Recept"}
          </h2>
          {recipe ? (
            <RecipeMenu recipe={recipe} close={closeRoute} />
          ) : (
            <p className="sheet-sub">Recept se nenašel.</p>
          )}
        </>
      )}
    </RoutedSheet>
  );
}
