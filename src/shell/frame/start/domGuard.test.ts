import { expect, it, vi } from "vitest";
import { domGuard } from "./domGuard";

it("recovers when an extension has moved React's nodes", () => {
  const warn = vi.spyOn(console, "warn").mockImplementation(() => {});
  domGuard();
  const [parent, other, child, node] = ["p", "div", "b", "i"].map((tag) =>
    document.createElement(tag),
  );
  if (!parent || !other || !child || !node) throw new Error("no elements");
  other.append(child);

  parent.insertBefore(node, child);
  expect([...parent.childNodes]).toEqual([node]);
  parent.removeChild(child);
  expect(child.parentNode).toBeNull();
  expect(warn.mock.calls.map(([text]) => text)).toEqual([
    "domGuard: insertBefore — uzel není dítě rodiče",
    "domGuard: removeChild — uzel není dítě rodiče",
  ]);

  parent.insertBefore(child, node);
  parent.removeChild(node);
  expect([...parent.childNodes]).toEqual([child]);
  expect(warn).toHaveBeenCalledTimes(2);
});
