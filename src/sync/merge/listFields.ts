import { isMainBasket } from "../../state/listModel/listRecords";
import type { ShoppingList } from "../../state/types";
import { listFromDto } from "../mappers";
import type { ListDto } from "../serverRecords";
import { type MergeContext, mergeBasket, mergeList } from "./mergeRecords";

/** A list with the fields of a reply or event that may leave some out; its items and folder stay. */
export function withListFields(
  local: ShoppingList,
  dto: ListDto,
  context: MergeContext,
): ShoppingList {
  const known = {
    name: dto.name ?? local.name,
    emoji: dto.emoji || local.emoji,
    familyIds: dto.familyIds ?? local.familyIds,
    sharedWithUserIds: dto.sharedWithUserIds ?? local.sharedUserIds,
    isPublished: dto.isPublished ?? local.isPublished,
    isFavorite: dto.isFavorite ?? local.fav,
    sortOrder: dto.sortOrder ?? local.order,
  };
  const merge = isMainBasket(local) ? mergeBasket : mergeList;
  const merged = merge({ ...local, items: [] }, listFromDto({ ...dto, ...known }, []), context);
  const { items, folderId, source, createdAt, deletedAt } = local;
  return { ...merged, items, folderId, source, createdAt, deletedAt };
}
