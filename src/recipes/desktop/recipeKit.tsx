/*
 * Gives the recipe pages their shared actions and menu entries. Editing and deletion both travel
 * through recipeDialogAtom: a request with the recipe's id is put into appStore, and whatever
 * reads the atom takes over from there. Adding to the basket calls recipeOperations at once and
 * reports success in a toast. DeleteMenuItem is a RecipeMenuItem in its danger look.
 */
import { EyeOff, Trash } from "lucide-react";
import type { ReactNode } from "react";
import { appStore } from "../../state/appState";
import { showToast } from "../../state/toast";
import type { Recipe, ShoppingList } from "../../state/types";
import { counted } from "../../utils/counted";
import { mayEdit } from "../mayEdit";
import { recipeColor, recipeServings, servingsLabel } from "../recipeLabels";
import { recipeOperations } from "../recipeOperations";
import { recipeDialogAtom } from "./recipeDialogAtom";

// Shared by the two desktop-v2 recipe pages.

export function requestRecipeEdit(recipe: Recipe): void {
  // When mayEdit refuses, the atom keeps its value and no edit is requested.
  if (mayEdit(recipe)) appStore.set(recipeDialogAtom, { recipeId: recipe.id });
}

/** Sends the ingredients to a list and shows a toast. False when refused. */
export function addRecipeToBasket(
  recipe: Recipe,
  list: ShoppingList | null,
  servings = recipeServings(recipe),
): boolean {
  // Without a list the target id is null. A refused result returns before the toast is built.
  const result = recipeOperations.addAllToActive(recipe, servings, list?.id ?? null);
  if (!result.ok) return false;
  const added = counted(result.count, "surovina přidána", "suroviny přidány", "surovin přidáno");
  // Dropping empty parts keeps a list without an emoji from getting a leading space.
  const target = [list?.emoji, list?.name].filter(Boolean).join(" ");
  // A recipe for 4 added as 4 gets no suffix; added as 6 it gets the recalculated servings.
  const scaled =
    servings === recipeServings(recipe) ? "" : ` · přepočteno na ${servingsLabel(servings)}`;
  showToast(`${added} do košíku ${target}${scaled}`);
  return true;
}

/** The recipe's colour as a cover, between two alphas given as hex digits. */
export function coverGradient(recipe: Recipe, from: string, to: string): string {
  const hex = recipeColor(recipe);
  // The alpha digits are appended to the colour: "#ff8800" with "22" gives "#ff880022". This needs
  // a colour of six hex digits.
  return `linear-gradient(135deg, ${hex}${from}, ${hex}${to})`;
}

interface RecipeMenuItemProps {
  icon?: ReactNode;
  danger?: boolean;
  onClick: () => void;
  children: ReactNode;
}

export function RecipeMenuItem({ icon, danger, onClick, children }: RecipeMenuItemProps) {
  const className = danger ? "ds-menu__item ds-menu__item--danger" : "ds-menu__item";
  return (
    <button type="button" className={className} onClick={onClick}>
      {icon}
      {children}
    </button>
  );
}

interface DeleteMenuItemProps {
  recipe: Recipe;
  closeMenu: () => void;
  /** Runs after the removal. */
  after?: () => void;
}

/** Opens the recipe dialog on its confirmation. */
export function DeleteMenuItem({ recipe, closeMenu, after }: DeleteMenuItemProps) {
  return (
    <RecipeMenuItem
      danger
      icon={recipe.sharedBy ? <EyeOff /> : <Trash />}
      onClick={() => {
        closeMenu();
        // The request is the same for a shared recipe; sharedBy changes just the icon and the
        // wording.
        appStore.set(recipeDialogAtom, { recipeId: recipe.id, confirm: true, after });
      }}
    >
      {recipe.sharedBy ? "Skrýt sdílený recept" : "Odstranit recept"}
    </RecipeMenuItem>
  );
}
