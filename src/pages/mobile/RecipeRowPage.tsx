import { IngredientSheet } from "../../recipes/editor/IngredientSheet";
import { StepSheet } from "../../recipes/editor/StepSheet";

interface RecipeRowPageProps {
  id: string;
  kind: string;
  rowId?: string;
}

export default function RecipeRowPage({ id, kind, rowId }: RecipeRowPageProps) {
  const Sheet = kind === "step" ? StepSheet : IngredientSheet;
  return <Sheet recipeId={id} rowId={rowId === "new" ? undefined : rowId} />;
}
