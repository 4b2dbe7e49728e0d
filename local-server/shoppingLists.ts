import type { Operations } from "./api.ts";

const minute = 60_000;

/** Who did what to a list, and how many minutes ago. */
const activity: [userName: string, action: string, itemName: string, minutesAgo: number][] = [
  ["Tomáš Novák", "item.created", "Polotučné mléko", 4],
  ["Jana Nováková", "item.updated", "Kuřecí prsa", 95],
  ["Tomáš Novák", "item.deleted", "Smetana", 30 * 60],
  ["Jana Nováková", "item.created", "Zelenina do polévky", 14 * 24 * 60],
];

export const shoppingLists: Operations = {
  GetShoppingListActivity: () => ({
    items: activity.map(([userName, action, itemName, minutesAgo], id) => ({
      id,
      userName,
      action,
      itemName,
      userCreatedDate: new Date(Date.now() - minutesAgo * minute).toISOString(),
    })),
  }),
};
