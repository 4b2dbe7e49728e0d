import {
  ChevronRight,
  Ellipsis,
  Lock,
  LockOpen,
  Pencil,
  Share2,
  ShoppingCart,
  Users,
} from "lucide-react";
import { exportKinds, runExport } from "../../lists/export/exportKinds";
import { ListIcon } from "../../lists/parts/ListIcon";
import { isRemovable } from "../../lists/rules/change";
import { useLists } from "../../lists/useLists";
import { IconButton, ToolbarButton } from "../../shell/ds/buttons";
import "../../shell/ds/formParts.css";
import { PageToolbar } from "../../shell/ds/PageToolbar";
import { PopoverMenu } from "../../shell/ds/PopoverMenu";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { isListComplete } from "../../state/listModel/listTotals";
import { recipeTopIngredients } from "../../state/recipeTrees";
import type { Recipe } from "../../state/types";
import { useSettings } from "../../state/useSettings";
import { setLockedWithToast } from "../menu/setLockedWithToast";
import { useRecipeExporters } from "../menu/useRecipeExporters";
import { useFamilySwitches, useRecipeShareLink } from "../menu/useRecipeSharing";
import { ingredientCountLabel } from "../recipeLabels";
import { addRecipeToBasket, DeleteMenuItem, RecipeMenuItem, requestRecipeEdit } from "./recipeKit";
import "./RecipeToolbar.css";

export function RecipesCrumb() {
  const { navigate } = useNavigation();
  return (
    <>
      <button type="button" className="ds-crumb" onClick={() => navigate("recipes")}>
        Recepty
      </button>
      <ChevronRight className="ds-crumb__mark" />
    </>
  );
}

interface RecipeToolbarProps {
  recipe: Recipe;
  /** The number that the page shows the quantities for. */
  servings: number;
}

export function RecipeToolbar({ recipe, servings }: RecipeToolbarProps) {
  const { id, locked = false } = recipe;
  const { shareRecipe } = useRecipeShareLink(recipe);
  const isOwn = !recipe.sharedBy;
  return (
    <PageToolbar
      right={
        <>
          {isOwn && (
            <IconButton
              icon={locked ? <Lock /> : <LockOpen />}
              label={locked ? "Odemknout recept" : "Zamknout recept"}
              active={locked}
              onClick={() => setLockedWithToast(id, !locked)}
            />
          )}
          {isOwn && <IconButton icon={<Share2 />} label="Sdílet" onClick={() => shareRecipe()} />}
          {isOwn && !locked && (
            <IconButton
              icon={<Pencil />}
              label="Upravit recept"
              onClick={() => requestRecipeEdit(recipe)}
            />
          )}
          <PopoverMenu
            align="end"
            label="Menu"
            trigger={<IconButton icon={<Ellipsis />} label="Menu" />}
          >
            {(close) => <RecipeDetailMenu recipe={recipe} close={close} />}
          </PopoverMenu>
          <PopoverMenu
            align="end"
            label="Do košíku"
            trigger={
              <ToolbarButton primary icon={<ShoppingCart />}>
                Do košíku
              </ToolbarButton>
            }
          >
            {(close) => <BasketChoices recipe={recipe} servings={servings} close={close} />}
          </PopoverMenu>
        </>
      }
    >
      <RecipesCrumb />
      <span className="ds-page-toolbar__title ds-page-toolbar__title--long">
        <span className="ds-ellipsis">{recipe.name}</span>
      </span>
    </PageToolbar>
  );
}

function RecipeDetailMenu({ recipe, close }: { recipe: Recipe; close: () => void }) {
  const { jumpBack } = useNavigation();
  const exportersOf = useRecipeExporters();
  const { switches } = useFamilySwitches(recipe);
  return (
    <>
      <p className="ds-menu__label">Export a tisk</p>
      {exportKinds.map((kind) => (
        <RecipeMenuItem
          key={kind.label}
          icon={<kind.Icon />}
          onClick={() => {
            close();
            runExport(kind, exportersOf(recipe));
          }}
        >
          {kind.label}
        </RecipeMenuItem>
      ))}
      {!recipe.sharedBy && (
        <>
          <hr />
          <p className="ds-menu__label">Sdílení</p>
          {switches.map(({ key, label, on, disabled, onToggle }) => (
            <button
              key={key}
              type="button"
              role="switch"
              className="ds-menu__item"
              aria-checked={on}
              aria-disabled={disabled}
              onClick={() => disabled || onToggle(!on)}
            >
              <Users />
              {label}
              <span className="ds-switch" />
            </button>
          ))}
        </>
      )}
      {isRemovable(recipe) && (
        <>
          <hr />
          <DeleteMenuItem recipe={recipe} closeMenu={close} after={() => jumpBack("recipes")} />
        </>
      )}
    </>
  );
}

function BasketChoices({ recipe, servings, close }: RecipeToolbarProps & { close: () => void }) {
  const { lists, basketList } = useLists();
  const { prefs } = useSettings();
  const choices = [basketList, ...lists.filter((list) => !isListComplete(list, prefs))];
  return (
    <div className="recipe-baskets">
      <p className="ds-menu__label">
        Přidat {ingredientCountLabel(recipeTopIngredients(recipe).length)} do…
      </p>
      {choices.map((list) => (
        <button
          key={list.id}
          type="button"
          className="ds-menu__item"
          title={list.locked ? "Košík je zamčený" : undefined}
          disabled={list.locked}
          data-testid={`recipe-basket-option-${list.id}`}
          onClick={() => addRecipeToBasket(recipe, list, servings) && close()}
        >
          <span className="ds-emoji" aria-hidden>
            <ListIcon list={list} />
          </span>
          <span className="ds-ellipsis">{list.name}</span>
          {list.locked && <Lock className="ds-menu__check" />}
        </button>
      ))}
    </div>
  );
}
