import { act } from "react";
import { createRoot } from "react-dom/client";
import { expect, it, vi } from "vitest";
import { AddLine } from "./AddLine";

it('adds the typed text by a click on "+", and is ready for the next one', () => {
  const host = document.body.appendChild(document.createElement("div"));
  const onAdd = vi.fn((_text: string, onAdded: () => void) => onAdded());
  const root = createRoot(host);
  act(() => root.render(<AddLine onAdd={onAdd} />));
  const field = host.querySelector("input");
  if (field) field.value = " Mléko ";
  act(() => host.querySelector("button")?.click());
  expect(onAdd).toHaveBeenCalledWith("Mléko", expect.anything());
  expect(field?.value).toBe("");
  expect(document.activeElement).toBe(field);
  act(() => root.unmount());
});
