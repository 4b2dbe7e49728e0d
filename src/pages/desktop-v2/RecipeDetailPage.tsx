import { Page } from "framework7-react";
import { Clock, Lock, Minus, Plus, RotateCcw, Users } from "lucide-react";
import { useState } from "react";
import { usePhotoSources } from "../../photos/usePhotoSources";
import { IngredientRows } from "../../recipes/desktop/IngredientRows";
import { RecipesCrumb, RecipeToolbar } from "../../recipes/desktop/RecipeToolbar";
import { coverGradient } from "../../recipes/desktop/recipeKit";
import { StepCards } from "../../recipes/desktop/StepCards";
import { mealTypeLabel, useMealTypes } from "../../recipes/mealTypes";
import {
  recipeEmoji,
  recipeServings,
  recipeTimeLabel,
  servingsLabel,
} from "../../recipes/recipeLabels";
import { recipeOperations } from "../../recipes/recipeOperations";
import { useRecipe } from "../../recipes/useRecipes";
import { IconButton } from "../../shell/ds/buttons";
import { Chip } from "../../shell/ds/chips";
import { PageToolbar } from "../../shell/ds/PageToolbar";
import { PillTabs } from "../../shell/ds/PillTabs";
import { MarkdownText } from "../../shell/richtext/MarkdownText";
import { photoRefIds } from "../../state/photoRefs";
import { recipeTopIngredients, recipeTopSteps } from "../../state/recipeTrees";
import type { Recipe } from "../../state/types";
import "./RecipeDetailPage.css";

export default function RecipeDetailPage({ id }: { id: string }) {
  const recipe = useRecipe(id);
  return (
    <Page name="recipe-detail" className="ds ds-page" pageContent={false}>
      {recipe ? (
        <RecipeDetail recipe={recipe} />
      ) : (
        <>
          <PageToolbar>
            <RecipesCrumb />
          </PageToolbar>
          <p className="recipe-no-rows">Recept nenalezen.</p>
        </>
      )}
    </Page>
  );
}

function RecipeDetail({ recipe }: { recipe: Recipe }) {
  const [tab, setTab] = useState<"ingredients" | "steps">("ingredients");
  const [chosenServings, setServings] = useState<number | null>(null);
  const servings = chosenServings ?? recipeServings(recipe);
  const meal = mealTypeLabel(recipe.meal, useMealTypes().mealTypes);
  const time = recipeTimeLabel(recipe);

  const photoIds = photoRefIds(recipe.photos);
  const sources = usePhotoSources(photoIds, "[recepty v2] načtení fotek selhalo");
  const cover = sources[photoIds[0] ?? ""];
  const gallery = photoIds.slice(1).filter((photoId) => sources[photoId]);

  return (
    <>
      <RecipeToolbar recipe={recipe} servings={servings} />
      <div className="ds-page__body">
        <div
          className="recipe-page__cover"
          style={{ backgroundImage: coverGradient(recipe, "40", "1A") }}
        >
          {cover && <img src={cover} alt={recipe.name} />}
        </div>
        <article className="recipe-page">
          <div className="recipe-page__tile" aria-hidden>
            <span className="ds-emoji">{recipeEmoji(recipe)}</span>
          </div>
          <h1 className="ds-title ds-title--page recipe-page__title">
            <span>{recipe.name}</span>
          </h1>
          <MarkdownText text={recipe.description} className="recipe-page__text" />
          {gallery.length > 0 && (
            <div className="recipe-page__gallery">
              {gallery.map((photoId) => (
                <img key={photoId} src={sources[photoId]} alt="Fotka receptu" />
              ))}
            </div>
          )}
          <div className="recipe-page__meta">
            {meal && <Chip>{meal}</Chip>}
            {time && (
              <Chip>
                <Clock /> {time}
              </Chip>
            )}
            {recipe.locked && (
              <Chip>
                <Lock /> Zamčeno
              </Chip>
            )}
            <div className="recipe-page__servings">
              <IconButton
                icon={<Minus />}
                label="Méně porcí"
                onClick={() => setServings(Math.max(1, servings - 1))}
              />
              <output>
                <Users /> {servingsLabel(servings)}
              </output>
              <IconButton
                icon={<Plus />}
                label="Více porcí"
                onClick={() => setServings(servings + 1)}
              />
            </div>
          </div>
          <div className="recipe-page__tabs">
            <PillTabs
              tabs={[
                {
                  id: "ingredients",
                  label: "Ingredience",
                  count: recipeTopIngredients(recipe).length,
                },
                { id: "steps", label: "Postup", count: recipeTopSteps(recipe).length },
              ]}
              value={tab}
              onChange={setTab}
              prefix="recipe"
            />
            <button
              type="button"
              className="ds-button ds-button--quiet"
              onClick={() => recipeOperations.resetChecks(recipe.id)}
            >
              <RotateCcw />
              Resetovat
            </button>
          </div>
          <div key={tab} className="recipe-page__rows">
            {tab === "steps" ? (
              <StepCards recipe={recipe} />
            ) : (
              <IngredientRows recipe={recipe} servings={servings} />
            )}
          </div>
        </article>
      </div>
    </>
  );
}
