import { useLists } from "./useLists";

/** Adds what somebody has typed into a list, or under one of its items. */
export function useQuickAdd(listId: string, parentId: string | null = null) {
  const { addItem } = useLists();
  const add = (text: string) => addItem(listId, { name: text, parentId }, { autoCategory: false });
  return { add };
}
