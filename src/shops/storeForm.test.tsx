import "fake-indexeddb/auto";
import { act } from "react";
import { createRoot } from "react-dom/client";
import { expect, it, vi } from "vitest";
import type { PhotoRef, Store } from "../state/types";
import { useStoreForm } from "./storeForm";

const photo = (id: string): PhotoRef => ({ id, name: "", desc: "" });

let form: ReturnType<typeof useStoreForm>;

function Form({ photos }: Pick<Store, "photos">) {
  form = useStoreForm({ id: "s", name: "Pekárna", photos }, "[test]");
  return null;
}

it("saves the form's photos with those that have arrived meanwhile", () => {
  const root = createRoot(document.createElement("div"));
  act(() => root.render(<Form photos={[photo("door"), photo("menu")]} />));
  act(() => form.edit({ photos: [photo("door"), photo("new")] }));
  act(() => root.render(<Form photos={["door", "menu", "theirs"].map(photo)} />));
  const write = vi.fn();
  form.save((_, changed) => write(changed));
  expect(write).toHaveBeenCalledWith({ photos: ["door", "new", "theirs"].map(photo) });
});
