import { useState } from "react";
import { useNavigation } from "../../shell/navigation/useNavigation";
import type { Recipe } from "../../state/types";

export const newRowId = "new";

/** Which row of one kind is edited in place. A locked recipe shows the row in its sheet instead. */
export function useRowEditing(recipe: Recipe, kind: "ingredient" | "step") {
  const { navigate } = useNavigation();
  const [editing, setEditing] = useState<{ rowId: string; counter: number } | null>(null);
  const openSheet = (rowId: string) => navigate("recipeRow", { id: recipe.id, kind, rowId });
  return {
    editedId: editing?.rowId,
    /** The React key of the editor for a new row. */
    counter: editing?.counter,
    openSheet,
    start: (rowId: string) =>
      recipe.locked ? openSheet(rowId) : setEditing({ rowId, counter: 0 }),
    /** An editor that is replaced ends when it unmounts, and must not close its successor. */
    end: (rowId: string, addNext = false) =>
      setEditing((current) => {
        if (current?.rowId !== rowId) return current;
        return addNext ? { rowId, counter: current.counter + 1 } : null;
      }),
  };
}
