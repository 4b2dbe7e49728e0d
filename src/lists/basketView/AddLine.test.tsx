import { act } from "react";
import { createRoot } from "react-dom/client";
import { expect, it, vi } from "vitest";
import { AddLine } from "./AddLine";

it('adds the typed text by a click on "+", and keeps what is typed before the answer', () => {
  const host = document.body.appendChild(document.createElement("div"));
  let onAdded = (_rest?: string) => {};
  const onAdd = vi.fn((_text: string, onDone: typeof onAdded) => {
    onAdded = onDone;
  });
  const root = createRoot(host);
  act(() => root.render(<AddLine onAdd={onAdd} />));
  const field = host.querySelector("input")!;
  field.value = " Mléko • Sůl ";
  act(() => host.querySelector("button")?.click());
  onAdded("Sůl");
  expect(field.value).toBe("Sůl");
  onAdded();
  expect(onAdd).toHaveBeenCalledWith("Mléko • Sůl", expect.anything());
  expect(field.value).toBe("");
  field.value = "Chl";
  onAdded();
  expect(field.value).toBe("Chl");
  expect(document.activeElement).toBe(field);
  act(() => root.unmount());
});
