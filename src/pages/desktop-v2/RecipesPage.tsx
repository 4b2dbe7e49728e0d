import { Page } from "framework7-react";
import { useSetAtom } from "jotai";
import { ChefHat, ChevronDown, Mic, Plus } from "lucide-react";
import { folderEmoji } from "../../lists/folderChoices";
import { RecipeCard } from "../../recipes/desktop/RecipeCard";
import { recipeDialogAtom } from "../../recipes/desktop/recipeDialogAtom";
import { mealTypeLabel } from "../../recipes/mealTypes";
import { useRecipeOverview } from "../../recipes/overview/useRecipeOverview";
import { AnimatePresence, Collapse } from "../../shell/ds/animation";
import { ToolbarButton } from "../../shell/ds/buttons";
import { PageToolbar } from "../../shell/ds/PageToolbar";
import { PillTabs } from "../../shell/ds/PillTabs";
import { PulseIcon } from "../../shell/ds/PulseIcon";
import { useNavigation } from "../../shell/navigation/useNavigation";
import type { Recipe } from "../../state/types";
import "./RecipesPage.css";

export default function RecipesPage() {
  const { navigate } = useNavigation();
  const openDialog = useSetAtom(recipeDialogAtom);
  const { recipes, shown, folders, mealTypes, meals, meal, setMeal, groups, unfiled, coverOf } =
    useRecipeOverview("[recepty v2] načtení fotek selhalo");
  const inDisplayOrder = [...groups.flatMap((group) => group.recipes), ...unfiled];

  const grid = (cards: readonly Recipe[]) => (
    <div className="recipes-page__grid">
      <AnimatePresence>
        {cards.map((recipe) => (
          <RecipeCard
            key={recipe.id}
            recipe={recipe}
            cover={coverOf(recipe)}
            mealLabel={mealTypeLabel(recipe.meal, mealTypes)}
            folders={folders}
            position={inDisplayOrder.indexOf(recipe)}
          />
        ))}
      </AnimatePresence>
    </div>
  );

  return (
    <Page name="recipes" className="ds ds-page recipes-page" pageContent={false}>
      <PageToolbar
        right={
          <>
            <ToolbarButton icon={<Mic />} onClick={() => navigate("recipeVoice")}>
              Nadiktovat recept
            </ToolbarButton>
            <ToolbarButton primary icon={<Plus />} onClick={() => openDialog({ recipeId: null })}>
              Nový recept
            </ToolbarButton>
          </>
        }
      >
        <h1 className="ds-page-toolbar__title">
          Recepty <span className="ds-tab__count">{shown.length}</span>
        </h1>
        <PillTabs
          tabs={meals.map(({ key, label }) => ({ id: key, label }))}
          value={meal}
          onChange={setMeal}
          prefix="recipes"
        />
      </PageToolbar>
      <div className="ds-page__body">
        {!shown.length ? (
          <div className="ds-empty">
            <PulseIcon icon={<ChefHat />} />
            <span>
              {recipes.length
                ? "Žádný recept tohoto typu."
                : "Zatím žádné recepty. Přidej recept tlačítkem nahoře, nebo ho nadiktuj — AI rozdělí ingredience a postup."}
            </span>
          </div>
        ) : (
          <div className="recipes-page__shelves">
            {groups.map(({ folder, recipes, open, toggle }) => (
              <section key={folder.id} aria-label={folder.name}>
                <button
                  type="button"
                  className="recipes-page__folder"
                  aria-expanded={open}
                  onClick={toggle}
                >
                  <ChevronDown />
                  <span className="ds-emoji" aria-hidden>
                    {folderEmoji(folder)}
                  </span>
                  {folder.name}
                  <span className="ds-tab__count">{recipes.length}</span>
                </button>
                <Collapse open={open}>{grid(recipes)}</Collapse>
              </section>
            ))}
            {unfiled.length > 0 && (
              <section>
                {groups.length > 0 && <h2 className="recipes-page__folder">Bez složky</h2>}
                {grid(unfiled)}
              </section>
            )}
          </div>
        )}
      </div>
    </Page>
  );
}
