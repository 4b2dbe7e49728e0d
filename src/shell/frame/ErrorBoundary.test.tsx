import { flushSync } from "react-dom";
import { createRoot } from "react-dom/client";
import { expect, it, vi } from "vitest";
import { ErrorBoundary } from "./ErrorBoundary";

function Broken(): never {
  throw new Error("Seznam nemá položky");
}

it("shows the restart screen and removes the boot loader when rendering throws", () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  const reload = vi.spyOn(location, "reload").mockImplementation(() => {});
  document.body.innerHTML = '<div id="boot-loader"></div><div id="root"></div>';
  const root = document.getElementById("root");
  if (!root) throw new Error("no root");
  flushSync(() =>
    createRoot(root).render(
      <ErrorBoundary>
        <Broken />
      </ErrorBoundary>,
    ),
  );
  expect(document.getElementById("boot-loader")).toBeNull();
  expect(root.textContent).toContain("Něco se pokazilo");
  expect(root.textContent).toContain("Seznam nemá položky");
  root.querySelector("button")?.click();
  expect(reload).toHaveBeenCalledOnce();
});
