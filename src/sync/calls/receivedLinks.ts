/** The calls of whoever has received a share link. A reply may lack any of its fields. */

import type { ServerId } from "../../state/types";
import { isRecord } from "../../utils/isRecord";
import { api } from "../api";
import type { ItemDto, ListDto, MapPlaceDto, RecipeDto, SharedUserDto } from "../serverRecords";

type Reply<Fields> = { [Name in keyof Fields]?: Fields[Name] | null };

async function call<Fields>(operation: string, body: object, auth = true): Promise<Reply<Fields>> {
  const reply = await api.post(`/api/${operation}`, body, { auth });
  return isRecord(reply) ? (reply as Reply<Fields>) : {};
}

/** With credentials it would wait for a sign-in. */
const callAsGuest = <Fields>(operation: string, body: object) =>
  call<Fields>(`shopping-lists/${operation}`, body, false);

export const acceptListShare = (token: string) =>
  call<{ shoppingList: ListDto; users: SharedUserDto[] }>("shopping-lists/AcceptShare", {
    model: { token },
  });

export const acceptRecipeShare = (token: string) =>
  call<{ recipe: RecipeDto; users: SharedUserDto[] }>("recipes/AcceptShare", { model: { token } });

export const acceptMapShare = (token: string) =>
  call<{ share: Reply<{ ownerUserId: string; ownerName: string }>; places: MapPlaceDto[] }>(
    "map-shares/AcceptMapShare",
    { model: { token } },
  );

export const previewSharedList = (token: string) =>
  callAsGuest<{ shoppingList: ListDto; users: SharedUserDto[]; canEditItems: boolean }>(
    "PreviewSharedShoppingList",
    { model: { token } },
  );

export const addSharedListItem = (token: string, name: string) =>
  callAsGuest<{ item: ItemDto }>("AddSharedShoppingListItem", { token, name });

export const setSharedListItemChecked = (token: string, itemId: ServerId, isChecked: boolean) =>
  callAsGuest<{ item: ItemDto }>("SetSharedShoppingListItemChecked", { token, itemId, isChecked });
