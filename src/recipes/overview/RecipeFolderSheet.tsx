/*
 * Lists the folder choices for one recipe and moves it to the one tapped. The parent owns the open
 * state, so each way out goes through onClose. The current folder is marked with a tick and
 * aria-current, but can still be tapped.
 */
import { folderChoices } from "../../lists/folderChoices";
import { announce } from "../../shell/liveRegion";
import { OverlaySheet } from "../../shell/sheets/OverlaySheet";
import type { Folder, Recipe } from "../../state/types";
import { recipeOperations } from "../recipeOperations";

interface RecipeFolderSheetProps {
  recipe: Recipe;
  folders: readonly Folder[];
  onClose: () => void;
}

export function RecipeFolderSheet({ recipe, folders, onClose }: RecipeFolderSheetProps) {
  return (
    <OverlaySheet title="Přesunout do složky" subtitle={recipe.name} onClose={onClose}>
      <div className="pane row-group recipe-folders">
        {folderChoices(recipe, folders).map(({ id, label, isCurrent }) => (
          <button
            key={id}
            type="button"
            className="set-row set-head"
            aria-current={isCurrent}
            onClick={() => {
              // The sheet closes before the move is tried, so it also goes away when the move is
              // refused, as for a locked recipe.
              onClose();
              const { ok } = recipeOperations.moveRecipeToFolder(recipe.id, id);
              // Without this check a refused move would be announced as done.
              if (ok) announce(`Přesunuto: ${recipe.name}`);
            }}
          >
            <span className="set-label">{isCurrent ? `✓ ${label}` : label}</span>
          </button>
        ))}
      </div>
      <div className="sheet-foot">
        <button type="button" className="btn btn--danger" onClick={onClose}>
          Zrušit
        </button>
      </div>
    </OverlaySheet>
  );
}
