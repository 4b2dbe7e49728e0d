/*
 * Shows the actions for one recipe as tiles and rows, and joins two sharing hooks into one busy
 * flag that disables its controls. Sending, resetting and removing go through closingIf, which
 * closes the sheet once the action has succeeded. Editing and exporting replace the sheet, sharing
 * closes it when the link is ready, and the switches leave it open. Removal asks its question in
 * confirmRemoval, outside the component.
 */
import { FileDown, Pencil, RotateCcw, ShoppingBasket } from "lucide-react";
import { useRef } from "react";
import { isRemovable } from "../../lists/rules/change";
import { askToConfirm } from "../../shell/askToConfirm";
import { MenuTile } from "../../shell/controls/MenuTile";
import { SettingsRow, SwitchRow } from "../../shell/controls/SettingsRow";
import { SpinnerIcon } from "../../shell/controls/SpinnerIcon";
import { useHaptics } from "../../shell/haptics/useHaptics";
import { CommunityIcon, LockIcon, ShareIcon, TrashIcon } from "../../shell/icons";
import { navigation } from "../../shell/navigation/useNavigation";
import { showToast } from "../../state/toast";
import type { Recipe } from "../../state/types";
import { recipeOperations } from "../recipeOperations";
import "./RecipeMenu.css";
import { setLockedWithToast } from "./setLockedWithToast";
import { useFamilySwitches, useRecipeShareLink } from "./useRecipeSharing";

/** The content of a recipe's menu sheet. */
export function RecipeMenu({ recipe, close }: { recipe: Recipe; close: () => void }) {
  const { id, locked = false } = recipe;
  const { impact } = useHaptics();
  const { shareRecipe, sharing } = useRecipeShareLink(recipe);
  const families = useFamilySwitches(recipe);
  const isOwn = !recipe.sharedBy;
  // Each hook reports its own request, so a link in progress also blocks the family switches, and
  // the other way round.
  const busy = sharing || families.busy;

  /** The sheet still receives taps during its closing animation. */
  const isClosing = useRef(false);
  // Wraps an action that returns whether it succeeded. After false the sheet stays open and the
  // ref stays unset, so the user can tap again.
  const closingIf = (act: () => boolean) => () => {
    // The action is tested last, so it doesn't run at all while busy or closing. Two quick taps on
    // "Do košíku" add the ingredients once.
    if (busy || isClosing.current || !act()) return;
    // A ref changes at once, while a state value would stay false in this handler until the next
    // render.
    isClosing.current = true;
    impact();
    close();
  };

  // The toast takes its number from the result, which counts the rows really added. A refusal
  // shows no toast here, because addAllToActive gives the reason itself.
  const send = closingIf(() => {
    const result = recipeOperations.addAllToActive(recipe);
    if (result.ok) showToast(`Přidáno ${result.count} ingrediencí ✓`);
    return result.ok;
  });
  const reset = closingIf(() => {
    const { ok } = recipeOperations.resetChecks(id);
    if (ok) showToast("Odškrtnutí zrušeno");
    return ok;
  });
  // Returns true before the user has answered, so the sheet closes whatever the answer will be.
  const remove = closingIf(() => {
    // Once the sheet has begun to close.
    queueMicrotask(() => confirmRemoval(recipe));
    return true;
  });

  return (
    <>
      <div className="menu-grid recipe-menu__tiles">
        <MenuTile
          icon={<Pencil />}
          label="Upravit"
          disabled={busy || !isOwn || locked}
          onClick={() => navigation.replaceSheet("recipeEdit", { id })}
        />
        <MenuTile
          icon={sharing ? <SpinnerIcon /> : <ShareIcon />}
          label="Sdílet"
          disabled={busy || !isOwn}
          onClick={() => shareRecipe(close)}
        />
        <MenuTile
          icon={<FileDown />}
          label="Export"
          disabled={busy}
          onClick={() => navigation.replaceSheet("recipeExport", { id })}
        />
        <MenuTile icon={<ShoppingBasket />} label="Do košíku" disabled={busy} onClick={send} />
      </div>
      <div className="pane row-group">
        {isOwn && (
          <SwitchRow
            icon={<LockIcon />}
            label="Zamknout recept"
            on={locked}
            disabled={busy}
            onToggle={(on) => setLockedWithToast(id, on)}
          />
        )}
        {isOwn &&
          families.switches.map(({ key, disabled, ...row }) => (
            <SwitchRow key={key} {...row} icon={<CommunityIcon />} disabled={disabled || busy} />
          ))}
        <SettingsRow
          icon={<RotateCcw />}
          label="Resetovat odškrtnutí"
          disabled={busy}
          onClick={reset}
        />
      </div>
      {isRemovable(recipe) && (
        <button
          type="button"
          className="btn btn--danger btn--wide menu-danger"
          disabled={busy}
          onClick={remove}
        >
          <TrashIcon />
          {isOwn ? "Smazat recept" : "Opustit recept"}
        </button>
      )}
    </>
  );
}

/**
 * Runs after the menu has begun to close, so it works from the recipe passed in and not from the
 * component's state. The sharedBy field picks the wording; the removal call is the same for both
 * cases.
 */
async function confirmRemoval({ id, name, sharedBy }: Recipe): Promise<void> {
  // The done text is split off here because it is for the toast, while the rest goes to the
  // question.
  const { done, ...texts } = sharedBy
    ? {
        title: "Opustit recept",
        text: `Recept „${name}“ ti sdílí někdo jiný. Odebere se jen u tebe, ostatním zůstane.`,
        confirm: "Opustit",
        done: "Recept opuštěn",
      }
    : {
        title: "Smazat recept",
        text: `Opravdu smazat recept „${name}“? Tato akce je nevratná.`,
        confirm: "Smazat",
        done: "Recept smazán",
      };
  if (!(await askToConfirm({ ...texts, deletes: true }))) return;
  // The removal can still be refused after a yes, as for the user's own locked recipe. Then no
  // success toast appears and the page stays.
  if (!recipeOperations.removeRecipe(id).ok) return;
  showToast(done);
  navigation.jumpBack("recipes");
}
