import "fake-indexeddb/auto";
import { beforeEach, describe, expect, it, vi } from "vitest";
import { appStateAtom, appStore, currentState } from "../../state/appState";
import { getPhotos, putPhoto } from "../../state/photoStore";
import type { ShoppingList } from "../../state/types";
import { archiveList } from "../archiveList";
import { listOperations } from "../listOperations";
import { listOf, namesOf, queued, startWith, toast } from "../testLists";

const {
  copyListTo,
  moveListTo,
  removeList,
  reorderLists,
  setActive,
  toggleListFavorite,
  updateList,
} = listOperations;

it("creates a list with the defaults", () => {
  startWith([]);
  const added = listOperations.addList({ name: "Víkend" });
  expect(added).toEqual({ ok: true, id: currentState().lists[0]?.id });
  expect(currentState().lists[0]).toMatchObject({ name: "Víkend", emoji: "🧺", items: [] });
  expect(queued()).toEqual(["create list Víkend"]);
});

it("syncs the active list if it has a server id", () => {
  startWith([listOf("a", []), listOf("new", [], { serverId: null })]);
  setActive("a");
  setActive("new");
  setActive("basket");
  expect(queued()).toHaveLength(1);
  expect(currentState().activeListId).toBe("basket");
});

describe("the order of lists", () => {
  const orders = (): ShoppingList["order"][] => currentState().lists.map(({ order }) => order);

  it.each([
    ["abcd", [0, 2, 3, 7], [0, 2, 3, 7]],
    ["acbd", [0, 2, 3, 7], [0, 3, 2, 7]],
    ["acbd", [undefined, undefined, undefined, 7], [undefined, 2, 1, 7]],
  ])("%s changes only for lists that move", (ids, before, after) => {
    startWith([..."abcd"].map((id, at) => listOf(id, [], { order: before[at] })));
    reorderLists([...ids]);
    expect(orders()).toEqual(after);
    expect(queued()).toHaveLength(after.filter((order, at) => order !== before[at]).length);
  });

  it.each([
    ["moves to the top", [2, 5], [-1, 5]],
    ["stays without an order by hand", [undefined, undefined], [undefined, undefined]],
  ])("a new favourite %s", (_case, [a, b], after) => {
    startWith([listOf("a", [], { order: a }), listOf("b", [], { order: b })]);
    toggleListFavorite("a");
    expect(orders()).toEqual(after);
  });
});

it("moves an own list to the trash and leaves one shared by another user, even if locked", () => {
  startWith([listOf("own", []), listOf("shared", [], { sharedBy: "Petr", locked: true })]);
  removeList("own");
  removeList("shared");
  expect(removeList("basket")).toMatchObject({ ok: false });
  expect(currentState().trash.map(({ id }) => id)).toEqual(["own"]);
  expect(queued()).toEqual(["delete list own", "delete listShare shared"]);
});

it("changes nothing in a locked list until it is unlocked", () => {
  startWith([listOf("l", [], { locked: true })]);
  expect(updateList("l", { name: "Víkend" })).toEqual({ ok: false, refusal: "locked" });
  expect(toast()).toBe("Košík je zamčený");
  listOperations.setListLocked("l", false);
  updateList("l", { name: "Víkend" });
  expect(queued()).toEqual(['update list l {"isLocked":false,"name":"Víkend"}']);
});

describe("copying and moving items between lists", () => {
  const party = () => listOf("from", ["Dort", ["mouka*", "vejce"], "svíčky*", ["zápalky*"]]);

  it("copies the chosen items unticked", () => {
    startWith([party(), listOf("to", ["chléb"])]);
    expect(copyListTo("from", "to", { onlyUnchecked: true })).toEqual({ ok: true, count: 2 });
    expect(namesOf("to")).toEqual(["chléb", "Dort", ["vejce"]]);
    expect(namesOf("from")).toHaveLength(4);
  });

  it("moves open items with all their fields and sub-items", () => {
    const source = party();
    const [cake, ...others] = source.items;
    if (!cake) throw new Error("no cake");
    const dated = { ...cake, occurAt: "2026-12-24T17:00:00Z", photos: ["p1"], remindEnabled: true };
    startWith([{ ...source, items: [dated, ...others] }, listOf("to", [])]);
    expect(moveListTo("from", "to", { onlyUnchecked: true })).toEqual({ ok: true, count: 3 });
    expect(namesOf("to")).toEqual(["Dort", ["mouka*", "vejce"]]);
    expect(namesOf("from")).toEqual(["svíčky*", ["zápalky*"]]);
    const { id: _, serverId: __, sortOrder: ___, ...fields } = dated;
    expect(currentState().lists[1]?.items[0]).toMatchObject(fields);
    expect(queued().at(-1)).toBe("delete item Dort");
  });

  it("puts pending removals under moved items into the history", () => {
    startWith([party(), listOf("to", [])]);
    listOperations.removeItem("from", "vejce");
    moveListTo("from", "to");
    expect(namesOf("to")).toEqual(["Dort*", ["mouka*"], "svíčky*", ["zápalky*"]]);
    expect(currentState().lists[0]?.removedItems).toMatchObject([{ rootId: "vejce" }]);
  });

  it.each([
    ["locked", { locked: true }, {}],
    ["locked", {}, { locked: true }],
  ])("moves nothing when one of the lists is %s", (refusal, from, to) => {
    startWith([listOf("from", ["mléko"], from), listOf("to", [], to)]);
    expect(moveListTo("from", "to")).toEqual({ ok: false, refusal });
    expect(namesOf("from")).toEqual(["mléko"]);
  });

  it("writes two hundred items at once", () => {
    const names = Array.from({ length: 200 }, (_, n) => `položka ${n}`);
    startWith([listOf("from", names), listOf("to", [])]);
    const written = vi.fn();
    const stop = appStore.sub(appStateAtom, written);
    written.mockClear();
    copyListTo("from", "to");
    stop();
    expect(written).toHaveBeenCalledTimes(1);
    expect(namesOf("to")).toEqual(names);
  });
});

describe("archiving a list", () => {
  beforeEach(() => {
    vi.useFakeTimers({ now: new Date("2026-12-26T12:00:00"), toFake: ["Date"] });
    return () => vi.useRealTimers();
  });

  it("adds it to the history and its cost to the current month", () => {
    const { items, ...list } = listOf("l", ["mléko*", "chléb*"], {
      createdAt: "2026-12-26T10:00:00Z",
    });
    const priced = items.map((item) => ({ ...item, price: 30, category: "mlecne" }));
    startWith([{ ...list, items: priced }], {
      budget: { limit: 5000, spent: 4200, month: "Listopad 2026" },
    });
    expect(archiveList("l")).toEqual({ ok: true });

    expect(currentState()).toMatchObject({
      lists: [],
      history: [{ name: "l", items: 2, price: 60, date: "26. 12." }],
      budget: { limit: 5000, spent: 60, month: "Prosinec 2026" },
      budgetHistory: [{ month: "Listopad 2026", spent: 4200 }],
      budgetCategories: [{ key: "mlecne", name: "Mléčné výrobky", spent: 60 }],
      level: { xp: 100 },
    });
    expect(queued()).toEqual([
      "delete list l",
      'update budget budget-singleton {"action":"resetMonth","month":"Prosinec 2026","rollover":true}',
      'update budget budget-singleton {"action":"addExpense","amount":60,"month":"Prosinec 2026"}',
    ]);
    expect(toast()).toMatch("🏆 Nový odznak");
    expect(currentState().notifications.map(({ body }) => body)).toContain(
      'Získal jsi „První nákup"',
    );
  });

  it("leaves the budget alone when nothing had a price", () => {
    startWith([listOf("l", ["mléko*"])]);
    archiveList("l");
    expect(currentState().budget.month).toBe("");
    expect(queued()).toEqual(["delete list l"]);
  });

  it("deletes its photos, except those that another list uses", async () => {
    const photos = ["own", "shared", "thrown"];
    await Promise.all(photos.map((id) => putPhoto(id, id)));
    startWith([listOf("l", [], { photos }), listOf("other", [], { photos: [{ id: "shared" }] })], {
      trash: [listOf("deleted", [], { photos: ["thrown"] })],
    });
    archiveList("l");
    await vi.waitFor(async () => {
      expect(await getPhotos(photos)).toEqual({ shared: "shared", thrown: "thrown" });
    });
  });
});
