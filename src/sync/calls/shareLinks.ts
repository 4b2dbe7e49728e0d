import type { ServerId } from "../../state/types";
import { isRecord } from "../../utils/isRecord";
import { api } from "../api";
import type { ListDto, SharedUserDto } from "../serverRecords";

async function tokenOf(path: string, body: object): Promise<string> {
  const reply = await api.post(path, body);
  if (isRecord(reply) && reply.token && typeof reply.token === "string") return reply.token;
  throw new Error(`${path} returned no token`);
}

export const generateListShareLink = (shoppingListId: ServerId) =>
  tokenOf("/api/shopping-lists/GenerateShareLink", { shoppingListId });

/** Answers with whom the list is still shared. */
export async function revokeListShareLink(
  shoppingListId: ServerId,
): Promise<{ shoppingList?: ListDto | null; users?: SharedUserDto[] | null }> {
  const reply = await api.post("/api/shopping-lists/RevokeShareLink", { shoppingListId });
  return isRecord(reply) ? reply : {};
}

export const generateRecipeShareLink = (recipeId: ServerId) =>
  tokenOf("/api/recipes/GenerateShareLink", { recipeId });

export async function shareRecipeWithFamily(
  recipeId: ServerId,
  familyId: ServerId,
  shared: boolean,
): Promise<void> {
  await api.post("/api/recipes/ShareRecipeWithFamily", { recipeId, familyId, shared });
}

export const generateMapShareLink = () => tokenOf("/api/map-shares/GenerateMapShareLink", {});
