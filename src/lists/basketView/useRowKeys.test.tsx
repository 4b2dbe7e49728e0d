import { act, useRef } from "react";
import { createRoot } from "react-dom/client";
import { expect, it, vi } from "vitest";
import { useRowKeys } from "./useRowKeys";

const onTick = vi.fn(() => true);
const onRemove = vi.fn(() => true);

function Rows() {
  const page = useRef<HTMLDivElement>(null);
  const onKeyDown = useRowKeys(page, { onTick, onRemove });
  return (
    <div ref={page} role="group" onKeyDown={onKeyDown}>
      {["Mléko", "Chléb", "Jablka"].map((id) => (
        <button key={id} type="button" data-row-stop={id} />
      ))}
    </div>
  );
}

it.each([
  [" ", onTick],
  ["Delete", onRemove],
])("a held key (%j) changes one row only", (key, change) => {
  const host = document.body.appendChild(document.createElement("div"));
  const root = createRoot(host);
  act(() => root.render(<Rows />));
  host.querySelector("button")?.focus();
  for (const repeat of [false, true, true]) {
    const event = new KeyboardEvent("keydown", { key, repeat, bubbles: true });
    act(() => void document.activeElement?.dispatchEvent(event));
  }
  expect(change).toHaveBeenCalledExactlyOnceWith("Mléko");
  act(() => root.unmount());
});
