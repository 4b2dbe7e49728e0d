import { ItemPhotos } from "../../photos/ItemPhotos";
import { usePhotoSources } from "../../photos/usePhotoSources";
import { MarkdownText } from "../../shell/richtext/MarkdownText";
import { colorClass, colorVars } from "../../state/colors";
import { defaultListColor } from "../../state/listConstants";
import { normalizePhotoRefs, photoRefIds } from "../../state/photoRefs";
import type { Recipe } from "../../state/types";
import { recipeEmoji } from "../recipeLabels";
import "./RecipeHero.css";

/** The emoji, description and photos above the rows of a recipe. */
export function RecipeHero({ recipe }: { recipe: Recipe }) {
  const photos = normalizePhotoRefs(recipe.photos);
  const sources = usePhotoSources(photoRefIds(photos), "[RecipeDetail] načtení fotek selhalo");
  const color = recipe.color || defaultListColor;
  return (
    <div className={`recipe-hero ${colorClass(color)}`} style={colorVars(color)}>
      <div className="recipe-hero__lead">
        <span className="recipe-hero__emoji" aria-hidden>
          {recipeEmoji(recipe)}
        </span>
        <MarkdownText text={recipe.description} />
      </div>
      {photos.length > 0 && <ItemPhotos photos={photos} srcById={sources} readOnly />}
    </div>
  );
}
