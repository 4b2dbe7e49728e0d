import { expect, it, vi } from "vitest";
import { restoreScroll } from "./restoreScroll";

it.each([
  ["scrolls once the rows have arrived", false, 800],
  ["leaves the page alone after the user has touched it", true, 0],
])("%s", async (_name, isTouched, offset) => {
  const page = document.createElement("div");
  const content = page.appendChild(document.createElement("div"));
  content.className = "page-content";
  Object.defineProperty(content, "scrollHeight", { get: () => content.children.length * 1000 });
  const onEnd = vi.fn();

  restoreScroll(page, { offset: 800 }, onEnd);
  expect(content.scrollTop).toBe(0);
  if (isTouched) dispatchEvent(new Event("pointerdown"));
  content.append(document.createElement("ul"));

  await vi.waitFor(() => expect(onEnd).toHaveBeenCalledOnce(), 10_000);
  expect(content.scrollTop).toBe(offset);
});
