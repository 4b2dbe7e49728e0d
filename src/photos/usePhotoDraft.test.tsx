import "fake-indexeddb/auto";
import { act, useState } from "react";
import { createRoot } from "react-dom/client";
import { expect, it, vi } from "vitest";
import { listOf, startWith } from "../lists/testLists";
import { freezeAppStorage } from "../state/appStorage";
import { getPhotos, openPhotoDb, putPhoto } from "../state/photoStore";
import { appStateKey } from "../state/storageKeys";
import type { PhotoRef } from "../state/types";
import { pickImages } from "./imagePicker";
import { usePhotoDraft } from "./usePhotoDraft";

vi.mock("./imagePicker");

const photo = (id: string) => ({ id, name: "", desc: "" });

let form: ReturnType<typeof usePhotoDraft> & { change: (photos: PhotoRef[]) => void };

function Form({ start }: { start: PhotoRef[] }) {
  const [photos, change] = useState(start);
  form = { ...usePhotoDraft({ photos, onChange: change, name: "[test]" }), change };
  return null;
}

const root = createRoot(document.createElement("div"));
const close = () => act(() => root.render(null));

it("on unmount, keeps only the photos that a record of any account uses", async () => {
  const ids = ["kept", "others", "dropped"];
  await Promise.all(ids.map((id) => putPhoto(id, id)));
  localStorage.setItem(`${appStateKey}__u2`, JSON.stringify({ stores: [{ photos: ["others"] }] }));
  startWith([listOf("l", [], { photos: ["kept"] })]);
  await act(async () => root.render(<Form start={ids.map(photo)} />));
  // The user removes them, but the save is refused.
  await act(async () => form.change([]));
  close();
  await vi.waitFor(async () =>
    expect(await getPhotos(ids)).toEqual({ kept: "kept", others: "others" }),
  );
});

it("deletes nothing while another tab switches accounts", async () => {
  await putPhoto("saved", "saved");
  await act(async () => root.render(<Form start={[photo("saved")]} />));
  const unfreeze = freezeAppStorage();
  // The tree of the next account has come already.
  startWith([]);
  close();
  expect(await getPhotos(["saved"])).toEqual({ saved: "saved" });
  unfreeze();
});

it("deletes photos that finish loading after the form has unmounted", async () => {
  startWith([]);
  let ready = (_: string[]) => {};
  vi.mocked(pickImages).mockReturnValue(new Promise((resolve) => (ready = resolve)));
  act(() => root.render(<Form start={[]} />));
  let adding: Promise<boolean> | undefined;
  act(() => {
    adding = form.add("gallery");
  });
  close();
  ready(["late"]);
  expect(await adding).toBe(true);
  const db = await openPhotoDb();
  await vi.waitFor(async () => expect(await db.getAll("photos")).not.toContain("late"));
});
