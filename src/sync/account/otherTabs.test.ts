import { afterEach, expect, it, vi } from "vitest";
import { oidcSessionKey } from "../../auth/oidcStorage";
import { appStateAtom, appStore } from "../../state/appState";
import { freezeAppStorage } from "../../state/appStorage";
import { startAccount } from "../testAccount";
import { followAccountSwitches } from "./otherTabs";

afterEach(() => {
  vi.useRealTimers();
  freezeAppStorage()();
  localStorage.clear();
  sessionStorage.clear();
});

it("writes nothing over the data of another tab's account, and forgets the former session", async () => {
  vi.useFakeTimers();
  const reload = vi.spyOn(location, "reload").mockImplementation(() => {});
  startAccount();
  followAccountSwitches();
  sessionStorage.setItem(oidcSessionKey, "{}");
  const rename = (locale: string) => appStore.set(appStateAtom, (state) => ({ ...state, locale }));
  rename("last change");
  dispatchEvent(new StorageEvent("storage", { key: "zelvio_account_switch", newValue: "1" }));
  expect(localStorage.getItem("kvelo_v1")).toContain("last change");

  localStorage.setItem("kvelo_v1", "the new owner's");
  rename("late change");
  expect(localStorage.getItem("kvelo_v1")).toBe("the new owner's");

  dispatchEvent(
    new StorageEvent("storage", { key: "zelvio_sandbox_owner", oldValue: "u1", newValue: "anon" }),
  );
  expect(sessionStorage.getItem(oidcSessionKey)).toBeNull();
  await vi.advanceTimersByTimeAsync(1000);
  expect(reload).toHaveBeenCalledTimes(1);
});
