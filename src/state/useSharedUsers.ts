import { useAtomValue } from "jotai";
import { useMemo } from "react";
import { sharedUsersAtom } from "./appState";
import type { SharedUser, ShoppingList } from "./types";

/** The people with whom a list is shared, in the list's order. */
export function useSharedUsers(
  list: Pick<ShoppingList, "sharedUserIds"> | null | undefined,
): readonly SharedUser[] {
  const users = useAtomValue(sharedUsersAtom);
  const ids = list?.sharedUserIds;
  return useMemo(
    () => (ids ?? []).flatMap((id) => users.find(({ userId }) => userId === id) ?? []),
    [ids, users],
  );
}
