import fc from "fast-check";
import { expect, it, vi } from "vitest";
import { jsonText } from "./jsonText";

it("writes what JSON.stringify writes", () => {
  const part = fc.anything({ maxDepth: 6, withDate: true, withSparseArray: true });
  fc.assert(
    fc.property(fc.dictionary(fc.string(), part), (tree) => {
      const text = JSON.stringify(tree);
      expect(jsonText(tree)).toBe(text);
      expect(jsonText({ ...tree, added: "š" })).toBe(JSON.stringify({ ...tree, added: "š" }));
    }),
  );
});

it("writes only what is new since the last time", () => {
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
