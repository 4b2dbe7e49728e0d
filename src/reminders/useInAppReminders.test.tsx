import { act } from "react";
import { createRoot } from "react-dom/client";
import { expect, it, vi } from "vitest";
import { listOf, startWith } from "../lists/testLists";
import { appStateAtom, appStore, currentState } from "../state/appState";
import { appStateKey } from "../state/storageKeys";
import { startupMergeEndedAtom } from "../sync/initialSync";
import { useInAppReminders } from "./useInAppReminders";

function Reminders() {
  useInAppReminders();
  return null;
}

it("keeps what another tab has stored when a reminder fell due in a suspended one", async () => {
  vi.useFakeTimers({ now: Date.parse("2026-06-01T12:00") });
  const occurAt = new Date("2026-06-01T14:00").toISOString();
  startWith([{ ...listOf("l", []), items: [{ id: "i", name: "Zubař", occurAt }] }]);
  appStore.sub(appStateAtom, () => {});
  appStore.set(startupMergeEndedAtom, true);
  await act(async () => createRoot(document.createElement("div")).render(<Reminders />));
  const before = localStorage.getItem(appStateKey);
  const elsewhere = JSON.stringify({ ...currentState(), folders: [{ id: "f", name: "Chata" }] });

  vi.setSystemTime(Date.parse("2026-06-01T15:00"));
  // Safari shows the page the other tab's write only after its timers have run, and a later write wins.
  vi.runOnlyPendingTimers();
  document.dispatchEvent(new Event("visibilitychange", { bubbles: true }));
  if (localStorage.getItem(appStateKey) === before) localStorage.setItem(appStateKey, elsewhere);
  dispatchEvent(new StorageEvent("storage", { key: appStateKey }));
  vi.advanceTimersByTime(1000);
  expect(currentState().folders).toMatchObject([{ name: "Chata" }]);
  expect(currentState().notifications).toMatchObject([{ type: "reminder" }]);
});
