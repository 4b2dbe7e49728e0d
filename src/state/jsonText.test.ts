import fc from "fast-check";
import { expect, it, vi } from "vitest";
import { jsonText } from "./jsonText";

it("matches JSON.stringify, using Latin-1 characters only", () => {
  const string = fc.string({ unit: "binary" });
  const part = fc.anything({ key: string, maxDepth: 6, withDate: true, withSparseArray: true });
  const rewritten = (text: string) => JSON.stringify(JSON.parse(text));
  fc.assert(
    fc.property(fc.dictionary(string, part), (tree) => {
      for (const value of [tree, { ...tree, added: "Žluťoučký kůň 🐴" }]) {
        const text = jsonText(value);
        expect(text).toMatch(/^[\0-ÿ]*$/);
        expect(rewritten(text)).toBe(rewritten(JSON.stringify(value)));
      }
    }),
  );
});

it("serialises only the objects that changed", () => {
  const items = Array.from({ length: 1000 }, (_, id) => ({ id, name: "Mléko" }));
  const tree = {
    theme: "glass",
    lists: [
      { id: "a", items },
      { id: "b", items: [...items] },
    ],
  };
  jsonText(tree);
  const write = vi.spyOn(JSON, "stringify");
  const [first, ...others] = tree.lists;
  jsonText({ ...tree, lists: [{ ...first, items: [{ id: -1 }, ...items] }, ...others] });
  expect(write.mock.calls.length).toBeLessThan(20);
});
