import { useAtom } from "jotai";
import { useTrash } from "../../lists/trash/useTrash";
import { ConfirmDialog } from "../../shell/ds/ConfirmDialog";
import { Modal } from "../../shell/ds/Modal";
import { useCloseWhenGone } from "../../shell/ds/useCloseWhenGone";
import { useDeleteConfirmation } from "../../shell/ds/useDeleteConfirmation";
import { showToast } from "../../state/toast";
import type { Recipe } from "../../state/types";
import type { RecipeEdits } from "../form/recipeForm";
import { recipeOperations } from "../recipeOperations";
import { useRecipe } from "../useRecipes";
import { RecipeDialogForm } from "./RecipeDialogForm";
import { recipeDialogAtom } from "./recipeDialogAtom";

/** The desktop-v2 dialog that creates, edits or deletes a recipe. */
export default function RecipeDialog() {
  const [request, setRequest] = useAtom(recipeDialogAtom);
  const recipe = useRecipe(request?.recipeId);
  const { isAsking, keptEdits, ask, keepRecord } = useDeleteConfirmation<RecipeEdits>(request);
  const { restoreRecipe } = useTrash();
  const close = () => setRequest(null);

  const isGone = Boolean(request?.recipeId) && !recipe;
  useCloseWhenGone(isGone, "Recept byl mezitím smazán", close);

  const remove = ({ id, sharedBy }: Recipe) => {
    close();
    if (!recipeOperations.removeRecipe(id).ok) return;
    const restore = () => {
      if (restoreRecipe(id)) showToast("Recept obnoven");
    };
    if (sharedBy) showToast("Sdílený recept skryt");
    else
      showToast("Recept přesunut do Koše", { action: { label: "Vrátit zpět", onClick: restore } });
    request?.after?.();
  };

  const open = request !== null && !isGone;
  const toDelete = (isAsking || request?.confirm) && recipe;
  return (
    <Modal open={open} onClose={close} confirming={Boolean(toDelete)} testId="recipe-dialog">
      {toDelete ? (
        <ConfirmDialog
          key="confirm"
          {...confirmationTexts(toDelete)}
          onCancel={request?.confirm ? close : keepRecord}
          onConfirm={() => remove(toDelete)}
        />
      ) : (
        open && (
          <RecipeDialogForm
            key={recipe?.id ?? "new"}
            recipe={recipe}
            start={keptEdits}
            onClose={close}
            onDelete={ask}
          />
        )
      )}
    </Modal>
  );
}

function confirmationTexts({ name, sharedBy }: Recipe) {
  if (sharedBy) {
    return {
      title: `Skrýt sdílený recept „${name}“?`,
      text: `Recept ti sdílí ${sharedBy}. Odebere se jen u tebe, ostatním zůstane.`,
      confirmLabel: "Ano, skrýt",
    };
  }
  return {
    title: `Smazat recept „${name}“?`,
    text: "Recept se i se surovinami a postupem přesune do Koše, odkud ho můžeš vrátit.",
  };
}
