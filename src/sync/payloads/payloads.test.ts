import { describe, expect, it } from "vitest";
import { collections, nestedEntities } from "../entityRegistry";

const { item, recipeIngredient } = nestedEntities;
const { list, store } = collections;

describe("what the server is told", () => {
  it.each([
    ["2,5 kg", { quantity: 2.5, unit: "kg" }],
    ["", { quantity: 1, unit: null }],
    ["0", { quantity: 1, unit: null }],
  ])("of the quantity %j", (qty, payload) => {
    expect(item.toCreate({ id: "i", name: "Mouka", qty })).toMatchObject(payload);
    expect(item.toUpdate({ qty })).toEqual(payload);
    expect(recipeIngredient.toUpdate({ qty })).toEqual(payload);
  });

  it.each([
    [
      { occurAt: null, color: null },
      { clearOccurAt: true, clearColor: true },
    ],
    [{ color: 2 }, { color: "2" }],
    [
      { lat: null, lng: null },
      { lat: null, lng: null, clearPlace: true },
    ],
    [{ rating: null }, { clearRating: true }],
    [{ checked: true, notes: undefined }, { isChecked: true }],
    [
      { stageName: "V košíku", stageIcon: null },
      { stageName: "V košíku", stageIcon: "", clearStage: false },
    ],
    [{ stageName: null }, { stageName: null, stageIcon: null, clearStage: true }],
  ])("of an item's change %j", (patch, payload) => {
    expect(item.toUpdate(patch)).toEqual(payload);
  });

  it("of a list", () => {
    expect(list.toCreate({ id: "l", name: "Víkend", items: [] })).toMatchObject({
      name: "Víkend",
      styleByUser: false,
      remindRepeat: "none",
      remindRepeatInterval: 1,
    });
    expect(list.toUpdate({ locked: true, rating: 4, shop: "Albert" })).toEqual({
      isLocked: true,
      rating: 4,
    });
  });

  it("of a shop without opening hours", () => {
    expect(store.toUpdate({ hoursDays: [], fav: true })).toEqual({
      clearHoursDays: true,
      isFavorite: true,
    });
  });
});
