import { isMissingId } from "../../../state/ids";
import type { AppState, ServerId } from "../../../state/types";
import { isRecord } from "../../../utils/isRecord";
import type { RouteName } from "../../routes/routeNames";

interface PushTarget {
  route: RouteName;
  params?: { id: string };
}

/** The route that a tapped push message opens. Its data holds server ids. */
export function pushTarget(
  data: unknown,
  { lists, basket, recipes }: Pick<AppState, "lists" | "basket" | "recipes">,
): PushTarget | null {
  if (!isRecord(data)) return null;
  const { shoppingListId, recipeId } = data;
  const type = String(data.type ?? "");
  if (type.startsWith("family.")) return { route: "family" };
  if (type.startsWith("cycle.")) return { route: "notifications" };
  if (!isMissingId(recipeId) && (type === "recipe.reminder" || type === "recipe.shared")) {
    return { route: "recipeDetail", params: { id: localId(recipes, recipeId) } };
  }
  if (type === "list.deleted") return { route: "home" };
  if (isMissingId(shoppingListId)) return null;
  return { route: "detail", params: { id: localId([basket, ...lists], shoppingListId) } };
}

/** Records created on this device keep their local id. */
function localId(
  records: readonly { id: string; serverId?: ServerId }[],
  serverId: unknown,
): string {
  const id = String(serverId);
  return records.find((record) => String(record.serverId) === id)?.id ?? `srv-${id}`;
}
