import { expect, it, vi } from "vitest";
import { appStateAtom, appStore } from "../../state/appState";
import { fillLocalStorage } from "../../state/testStorage";
import { clientToServerAtom } from "../pendingChanges";
import { watchServerIds } from "./serverIds";

it("keeps the new ids until a full localStorage has taken the tree that has them", async () => {
  vi.useFakeTimers();
  vi.spyOn(console, "warn").mockReturnValue();
  const folder = { id: "f", name: "Zahrada" };
  appStore.set(appStateAtom, (state) => ({ ...state, folders: [folder] }));
  fillLocalStorage((key) => key === "kvelo_v1");
  const stop = watchServerIds();
  appStore.set(clientToServerAtom, { f: 7 });
  await vi.advanceTimersByTimeAsync(5000);
  expect(localStorage.getItem("zelvio_client_to_server")).toBe('{"f":7}');

  vi.unstubAllGlobals();
  appStore.set(clientToServerAtom, (ids) => ({ ...ids, other: 8 }));
  await vi.advanceTimersByTimeAsync(5000);
  expect(localStorage.getItem("kvelo_v1")).toContain('"serverId":7');
  expect(localStorage.getItem("zelvio_client_to_server")).toBe("{}");
  stop();
});
