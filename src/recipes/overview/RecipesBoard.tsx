/*
 * Shows the recipes under a row of meal filters, first by folder and then those without one.
 * useRecipeOverview supplies the filtered and grouped data, and this component turns it into cards
 * and connects their actions. Opening and editing navigate, deleting asks first, and moving opens
 * a sheet for the recipe whose id is held in filedId. The cards function draws both the folder
 * groups and the unfiled recipes.
 */
import { useState } from "react";
import { folderEmoji } from "../../lists/folderChoices";
import { GroupToggle } from "../../lists/home/GroupToggle";
import { EmptyState } from "../../shell/controls/EmptyState";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { showToast } from "../../state/toast";
import type { Recipe } from "../../state/types";
import { MealPill } from "../MealPill";
import { mayEdit } from "../mayEdit";
import { mealTypeLabel } from "../mealTypes";
import { confirmRecipeRemoval } from "./confirmRecipeRemoval";
import { RecipeBoardCard } from "./RecipeBoardCard";
import { RecipeFolderSheet } from "./RecipeFolderSheet";
import "./RecipesBoard.css";
import { useRecipeOverview } from "./useRecipeOverview";

/** All recipes, for the phone and the classic desktop. */
export default function RecipesBoard() {
  const { navigate } = useNavigation();
  const { shown, folders, mealTypes, meals, meal, setMeal, groups, unfiled, coverOf } =
    useRecipeOverview("[RecipesBoard] načtení náhledů selhalo");
  // Holds the id and not the recipe, so the sheet works with the current data after a change.
  const [filedId, setFiledId] = useState<string | null>(null);
  // Found among the shown recipes on each render. When the recipe is deleted or filtered out, the
  // result is undefined and the sheet disappears.
  const filed = shown.find(({ id }) => id === filedId);

  // With no folders the sheet would have nothing to offer, so a toast says to create one first.
  const chooseFolder = ({ id }: Recipe) => {
    if (folders.length) setFiledId(id);
    else showToast("Nejdřív založ složku v hlavním menu");
  };

  // Editing asks mayEdit first, which shows the reason when it refuses, so navigation is skipped.
  // A recipe from someone else gets no onMoveFolder, which removes that action from its card. A
  // meal key without a label shows "Bez typu".
  const cards = (recipes: readonly Recipe[]) => (
    <div className="recipes-board__cards">
      {recipes.map((recipe) => (
        <RecipeBoardCard
          key={recipe.id}
          recipe={recipe}
          photo={coverOf(recipe)}
          mealLabel={mealTypeLabel(recipe.meal, mealTypes) ?? "Bez typu"}
          onOpen={() => navigate("recipeDetail", { id: recipe.id })}
          onEdit={() => mayEdit(recipe) && navigate("recipeEdit", { id: recipe.id })}
          onMoveFolder={recipe.sharedBy ? undefined : () => chooseFolder(recipe)}
          onDelete={() => confirmRecipeRemoval(recipe)}
        />
      ))}
    </div>
  );

  // A folded group keeps its heading and count, but its cards aren't rendered.
  return (
    <div className="recipes-board">
      <div className="pill-row" role="group" aria-label="Typ jídla">
        {meals.map((type) => (
          <MealPill key={type.key} type={type} active={type.key === meal} onChoose={setMeal} />
        ))}
      </div>
      {!shown.length && (
        <EmptyState
          emoji="🍳"
          title="Zatím žádné recepty"
          hint="Přidej recept tlačítkem nahoře, nebo ho nadiktuj mikrofonem — AI rozdělí ingredience a postup."
        />
      )}
      {groups.map(({ folder, recipes, open, toggle }) => (
        <section key={folder.id} className="group" aria-label={folder.name}>
          <div className="group-head">
            <GroupToggle
              emoji={folderEmoji(folder)}
              name={folder.name}
              count={recipes.length}
              open={open}
              onToggle={toggle}
            />
          </div>
          {open && cards(recipes)}
        </section>
      ))}
      {unfiled.length > 0 && cards(unfiled)}
      {filed && (
        <RecipeFolderSheet recipe={filed} folders={folders} onClose={() => setFiledId(null)} />
      )}
    </div>
  );
}
