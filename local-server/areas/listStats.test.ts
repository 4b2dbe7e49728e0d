// @vitest-environment node
import { afterEach, expect, it, vi } from "vitest";
import { createBackend } from "../backend.ts";
import { addAccount } from "../records/accounts.ts";

// `addList` sets a false date, which would otherwise carry over into later tests.
afterEach(() => void vi.useRealTimers());

it("counts the caller's lists, without the trash and without other users'", () => {
  const backend = createBackend();
  for (const userId of ["jana", "petr"]) {
    addAccount(backend.db, { userId, name: userId, email: `${userId}@example.cz` });
  }
  const call = (operation: string, body: object, userId = "jana") =>
    backend.call({ userId }, `/api/${operation}`, body).body;
  // Sets the clock before creating anything, so the list and its items carry that day. Month 11 is
  // December, and day -10 counts back to 20 November.
  function addList(day: number, rows: [string, string?, boolean?][], userId?: string): number {
    vi.setSystemTime(new Date(2026, 11, day, 12));
    const reply = call("shopping-lists/CreateShoppingList", { model: { name: "Nákup" } }, userId);
    const shoppingListId = (reply as { shoppingList: { id: number } }).shoppingList.id;
    for (const [name, category, isChecked] of rows) {
      const model = { shoppingListId, name, category, isChecked };
      call("shopping-list-items/CreateShoppingListItem", { model }, userId);
    }
    return shoppingListId;
  }

  // Too old for the 30 days that end on 26 December, which begin on 27 November, but still part of
  // the totals.
  addList(-10, [["Sůl"]]);
  addList(19, [["Mléko", "mlecne", true]]);
  // The different case and trailing space check that this groups with the "Mléko" above.
  addList(20, [
    ["mléko ", "mlecne"],
    ["Máslo", "mlecne"],
  ]);
  call("shopping-lists/DeleteShoppingList", { id: addList(25, [["Chléb"]]) });
  // Also moves the clock to the 26th, the day on which the statistics are taken.
  addList(26, [["Pivo"]], "petr");

  // Four items on three lists average 1.3, and one checked item of four makes 25 percent. The
  // seven days start on the 20th, so the item of the 19th counts only towards the 30.
  expect(call("shopping-lists/GetShoppingListStats", {})).toEqual({
    stats: {
      listCount: 3,
      itemCount: 4,
      averageItemsPerList: 1.3,
      checkedItemCount: 1,
      checkedPercent: 25,
      addedLast7Days: 2,
      addedLast30Days: 3,
      categories: [
        { category: "mlecne", itemCount: 3 },
        { category: "ostatni", itemCount: 1 },
      ],
      days: [2, 0, 0, 0, 0, 0, 0].map((addedCount, day) => ({
        date: `2026-12-2${day}`,
        addedCount,
      })),
      topItems: [
        { name: "Mléko", count: 2 },
        { name: "Sůl", count: 1 },
        { name: "Máslo", count: 1 },
      ],
    },
  });
  backend.close();
});
