import { ExportSheet } from "../../lists/export/ExportSheet";
import { useRecipeExporters } from "../../recipes/menu/useRecipeExporters";
import { useRecipe } from "../../recipes/useRecipes";

export default function RecipeExportPage({ id }: { id: string }) {
  const recipe = useRecipe(id);
  const exportersOf = useRecipeExporters();
  return (
    <ExportSheet
      pinKey={`recipe-export-${id}`}
      subtitle={recipe ? `Recept „${recipe.name}"` : "Recept"}
      exporters={recipe && exportersOf(recipe)}
    />
  );
}
