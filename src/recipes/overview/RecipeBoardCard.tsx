/*
 * Draws one recipe as a card with its picture, name, facts, first ingredients, sharing line and
 * actions. The card changes no recipe itself: it passes each action to a callback from its parent.
 * Its one piece of state tells whether the inline actions are open, which InlineActions reports
 * and the class name reflects. RecipeFacts builds the line of facts from the recipe and the meal
 * label.
 */
import { useState } from "react";
import { AvatarStack } from "../../shell/controls/AvatarStack";
import { FactLine } from "../../shell/controls/FactLine";
import { InlineActions } from "../../shell/controls/InlineActions";
import {
  CommunityIcon,
  LockIcon,
  MoveToFolderIcon,
  PencilIcon,
  TrashIcon,
} from "../../shell/icons";
import { colorClass, colorVars } from "../../state/colors";
import { defaultListColor } from "../../state/listConstants";
import { recipeTopIngredients, recipeTopSteps } from "../../state/recipeTrees";
import type { Recipe } from "../../state/types";
import { useSharedUsers } from "../../state/useSharedUsers";
import {
  isRecipeShared,
  recipeEmoji,
  recipeTimeLabel,
  sharedLabel,
  statedServings,
} from "../recipeLabels";
import "./RecipeBoardCard.css";

/**
 * The card names this many ingredients and counts the rest: eight give six names and "+2".
 */
const namedIngredients = 6;

interface RecipeBoardCardProps {
  recipe: Recipe;
  photo: string | undefined;
  mealLabel: string;
  onOpen: () => void;
  onEdit: () => void;
  /** Only for the user's own recipes. */
  onMoveFolder?: () => void;
  onDelete: () => void;
}

export function RecipeBoardCard(props: RecipeBoardCardProps) {
  const { recipe, photo, mealLabel, onOpen, onEdit, onMoveFolder, onDelete } = props;
  const users = useSharedUsers(recipe);
  const [actionsOpen, setActionsOpen] = useState(false);
  const ingredients = recipeTopIngredients(recipe);
  // Zero or negative when every ingredient fits, as -2 for four of them, so the count is shown
  // only above zero.
  const unnamed = ingredients.length - namedIngredients;
  // The class and the style variables below must get the same color, so the fallback is applied
  // once here.
  const color = recipe.color || defaultListColor;

  // The entries without a handler are dropped at the end, so "move" disappears when onMoveFolder
  // is missing. The flatMap also narrows the type: each action left has an onClick.
  const actions = [
    { key: "edit", label: "Upravit recept", icon: <PencilIcon />, onClick: onEdit },
    {
      key: "move",
      label: "Přesunout do složky",
      icon: <MoveToFolderIcon />,
      onClick: onMoveFolder,
    },
    { key: "delete", label: "Odstranit recept", icon: <TrashIcon />, onClick: onDelete },
  ].flatMap(({ onClick, ...action }) => (onClick ? [{ ...action, onClick }] : []));

  return (
    <article
      className={`recipe-card link-card ${colorClass(color)} ${actionsOpen ? "has-open-actions" : ""}`}
      style={colorVars(color)}
      onContextMenu={(event) => {
        // The browser's own menu is suppressed on the whole card, even when there is no folder
        // action to open instead.
        event.preventDefault();
        onMoveFolder?.();
      }}
    >
      <span className="recipe-card__thumb">
        {photo ? <img src={photo} alt="" /> : <span aria-hidden>{recipeEmoji(recipe)}</span>}
        {recipe.locked && (
          <span className="recipe-card__lock" role="img" title="Zamčeno" aria-label="Zamčeno">
            <LockIcon />
          </span>
        )}
      </span>
      <h3 className="recipe-card__name">
        <button type="button" className="card-link" onClick={onOpen}>
          {recipe.name}
        </button>
      </h3>
      <p className="recipe-card__meta">
        <RecipeFacts recipe={recipe} mealLabel={mealLabel} />
      </p>
      {ingredients.length > 0 && (
        <ul className="recipe-card__ingredients">
          {ingredients.slice(0, namedIngredients).map(({ id, name }) => (
            <li key={id}>{name}</li>
          ))}
          {unnamed > 0 && <li>+{unnamed}</li>}
        </ul>
      )}
      {isRecipeShared(recipe) && (
        <p className="recipe-card__shared">
          {users.length ? <AvatarStack users={users} /> : <CommunityIcon />}
          {sharedLabel(recipe)}
        </p>
      )}
      <InlineActions actions={actions} onOpenChange={setActionsOpen} />
    </article>
  );
}

function RecipeFacts({ recipe, mealLabel }: { recipe: Recipe; mealLabel: string }) {
  const time = recipeTimeLabel(recipe);
  const servings = statedServings(recipe);
  // Zero steps are left out of the facts, while the ingredient count is shown even when it is 0.
  const steps = recipeTopSteps(recipe).length;
  const meal = [mealLabel];
  if (time) meal.push(`⏱ ${time}`);
  if (servings) meal.push(`🍽 ${servings}`);
  const counts = [`${recipeTopIngredients(recipe).length} ingrediencí`];
  if (steps) counts.push(`${steps} kroků`);
  const facts = [...meal, ...counts];
  // There are two to five facts. Above three, the break comes between the meal facts and the
  // counts. With a time and steps but no servings, that is four facts with a break before index 2;
  // with a time alone there are three and no break.
  return <FactLine facts={facts} breakBefore={facts.length > 3 ? meal.length : undefined} />;
}
