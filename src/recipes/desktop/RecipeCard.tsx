import { Check, Clock, Ellipsis, Lock, Pencil, Share2, ShoppingCart, Users } from "lucide-react";
import { motion } from "motion/react";
import { folderChoices } from "../../lists/folderChoices";
import { motionEase } from "../../shell/ds/animation";
import { IconButton } from "../../shell/ds/buttons";
import { Chip } from "../../shell/ds/chips";
import { PopoverMenu } from "../../shell/ds/PopoverMenu";
import "../../shell/ds/rows.css";
import { announce } from "../../shell/liveRegion";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { appStore } from "../../state/appState";
import { activeListAtom } from "../../state/listModel/listAtoms";
import { recipeTopIngredients } from "../../state/recipeTrees";
import type { Folder, Recipe } from "../../state/types";
import {
  ingredientCountLabel,
  isRecipeShared,
  recipeEmoji,
  recipeTimeLabel,
  servingsLabel,
  sharedLabel,
  statedServings,
} from "../recipeLabels";
import { recipeOperations } from "../recipeOperations";
import "./RecipeCard.css";
import {
  addRecipeToBasket,
  coverGradient,
  DeleteMenuItem,
  RecipeMenuItem,
  requestRecipeEdit,
} from "./recipeKit";

interface RecipeCardProps {
  recipe: Recipe;
  cover: string | undefined;
  mealLabel: string | undefined;
  folders: readonly Folder[];
  /** Index among all cards of the page; staggers the entry animation. */
  position: number;
}

export function RecipeCard({ recipe, cover, mealLabel, folders, position }: RecipeCardProps) {
  const { navigate } = useNavigation();
  const time = recipeTimeLabel(recipe);
  const servings = statedServings(recipe);
  const isShared = isRecipeShared(recipe);
  const entry = { duration: 0.5, ease: motionEase, delay: 0.05 * Math.min(position, 8) };
  return (
    <motion.article
      className="ds-card ds-card--action link-card recipe-tile"
      layout="position"
      initial={{ opacity: 0, y: 12 }}
      animate={{ opacity: 1, y: 0, scale: 1, transition: entry }}
      exit={{ opacity: 0, scale: 0.94 }}
      transition={{ duration: 0.3, ease: motionEase }}
    >
      <RecipeCover recipe={recipe} src={cover} />
      {recipe.locked && (
        <span className="recipe-tile__lock" role="img" title="Zamčeno" aria-label="Zamčeno">
          <Lock />
        </span>
      )}
      {(mealLabel || isShared) && (
        <p className="recipe-tile__chips">
          {mealLabel && <Chip>{mealLabel}</Chip>}
          {isShared && (
            <Chip>
              <Share2 />
              <span className="ds-ellipsis">{sharedLabel(recipe)}</span>
            </Chip>
          )}
        </p>
      )}
      <h2 className="ds-heading">
        <button
          type="button"
          className="card-link"
          onClick={() => navigate("recipeDetail", { id: recipe.id })}
        >
          {recipe.name}
        </button>
      </h2>
      <p className="recipe-tile__meta">
        {time && (
          <span>
            <Clock /> {time}
          </span>
        )}
        {servings && (
          <span>
            <Users /> {servingsLabel(servings)}
          </span>
        )}
        <span>{ingredientCountLabel(recipeTopIngredients(recipe).length)}</span>
      </p>
      <button
        type="button"
        className="ds-button"
        data-once
        onClick={() => addRecipeToBasket(recipe, appStore.get(activeListAtom))}
      >
        <ShoppingCart />
        Do košíku
      </button>
      <span className="ds-row__actions">
        <RecipeCardMenu recipe={recipe} folders={folders} />
      </span>
    </motion.article>
  );
}

function RecipeCover({ recipe, src }: { recipe: Recipe; src: string | undefined }) {
  if (src) {
    return (
      <div className="recipe-tile__cover">
        <img src={src} alt={recipe.name} />
      </div>
    );
  }
  return (
    <div
      className="recipe-tile__cover"
      style={{ backgroundImage: coverGradient(recipe, "38", "17") }}
      data-testid="recipe-cover-color"
    >
      <span className="ds-emoji" aria-hidden>
        {recipeEmoji(recipe)}
      </span>
    </div>
  );
}

function RecipeCardMenu({ recipe, folders }: Pick<RecipeCardProps, "recipe" | "folders">) {
  const isOwn = !recipe.sharedBy;
  return (
    <PopoverMenu
      align="end"
      label="Menu receptu"
      trigger={<IconButton icon={<Ellipsis />} label="Menu receptu" />}
    >
      {(close) => (
        <>
          {isOwn && (
            <RecipeMenuItem
              icon={<Pencil />}
              onClick={() => {
                close();
                requestRecipeEdit(recipe);
              }}
            >
              Upravit recept
            </RecipeMenuItem>
          )}
          {isOwn && folders.length > 0 && (
            <>
              <p className="ds-menu__label">Přesunout do složky</p>
              {folderChoices(recipe, folders).map(({ id, label, isCurrent }) => (
                <RecipeMenuItem
                  key={id}
                  onClick={() => {
                    close();
                    const { ok } = recipeOperations.moveRecipeToFolder(recipe.id, id);
                    if (ok) announce(`Přesunuto: ${recipe.name}`);
                  }}
                >
                  {label}
                  {isCurrent && <Check className="ds-menu__check" aria-label="vybráno" />}
                </RecipeMenuItem>
              ))}
              <hr />
            </>
          )}
          <DeleteMenuItem recipe={recipe} closeMenu={close} />
        </>
      )}
    </PopoverMenu>
  );
}
