import { beforeEach, describe, expect, it, vi } from "vitest";
import { appStateAtom, appStore } from "../state/appState";
import { defaultAppState } from "../state/defaultAppState";
import type { ItemCategory } from "../state/types";
import { suggestIcon } from "../sync/calls/aiAssist";
import { categoryMap } from "./categories";
import { categoryOperations, currentCategories } from "./useCategories";

vi.mock("../sync/calls/aiAssist");

const { add, update, remove, addWithAiIcon } = categoryOperations;
const start = (categories: ItemCategory[]) =>
  appStore.set(appStateAtom, { ...defaultAppState, categories });

describe("a category made from its name", () => {
  let answer: (icon: string | null) => Promise<void>;
  beforeEach(() => {
    start([]);
    const reply = new Promise<string | null>((resolve) => {
      answer = async (icon) => resolve(icon);
    });
    vi.mocked(suggestIcon).mockReset().mockReturnValue(reply);
  });

  it("has an icon at once, and is made once", () => {
    const key = addWithAiIcon("  mléko ");
    expect(key).toMatch(/^c/);
    expect(currentCategories()).toEqual([{ key, name: "Mléko", iconName: "glass-of-milk" }]);
    expect(addWithAiIcon("MLÉKO")).toBe(key);
    expect(currentCategories()).toHaveLength(1);
  });

  it.each([
    ["takes the server's picture", "wine-glass", () => {}, "wine-glass"],
    ["ignores an unknown one", "unicorn", () => {}, "package"],
    ["keeps what the user picked", "bread", (key: string) => update(key, { iconName: null }), null],
    ["stays away when removed", "bread", remove, undefined],
  ])("%s", async (_, icon, meanwhile, iconName) => {
    meanwhile(addWithAiIcon("Různé"));
    await answer(icon);
    await vi.dynamicImportSettled();
    expect(currentCategories()[0]?.iconName).toBe(iconName);
  });
});

it("keeps the key that a category brings, and finds the later of two", () => {
  start([{ key: "ovoce", name: "Ovoce" }]);
  expect(add({ key: "ovoce", name: "Ovoce a bobule" })).toBe("ovoce");
  expect(categoryMap(currentCategories(), []).ovoce?.name).toBe("Ovoce a bobule");
});

it("includes the map symbols and the fallback category", () => {
  const ownSymbol = { code: "s1", label: "Včelín", emoji: "🐝" };
  const map = categoryMap([], [ownSymbol]);
  expect(map).toMatchObject({
    bakery: { name: "Pekárna", emoji: "🥐" },
    s1: { key: "s1", name: "Včelín", emoji: "🐝" },
    ostatni: { name: "Ostatní", iconName: "package" },
  });
  expect(categoryMap([{ key: "ostatni", name: "Zbytek" }], []).ostatni?.name).toBe("Zbytek");
});
