import type { ReactNode } from "react";
import { framePart } from "../../shell/framePart";

const RecipesBoard = framePart("RecipesBoard", () => import("./RecipesBoard"));

/** The recipes on a home page. The board loads only for users who have chosen this view. */
export function HomeRecipes({ action }: { action?: ReactNode }) {
  return (
    <>
      <div className="section-title">
        <h2>Recepty</h2>
        {action}
      </div>
      <RecipesBoard />
    </>
  );
}
