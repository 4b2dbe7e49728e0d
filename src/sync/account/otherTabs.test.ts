import { afterEach, expect, it, vi } from "vitest";
import { oidcSessionKey } from "../../auth/oidcStorage";
import { appStateAtom, appStore } from "../../state/appState";
import { freezeAppStorage } from "../../state/appStorage";
import { startAccount } from "../testAccount";
import { followAccountSwitches } from "./otherTabs";

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  freezeAppStorage()();
  localStorage.clear();
  sessionStorage.clear();
});

it("writes nothing over the data of another tab's account, and forgets the former session", async () => {
  vi.useFakeTimers();
  const reload = vi.spyOn(location, "reload").mockImplementation(() => {});
  const requests: { grant: () => void; steal: () => void }[] = [];
  const request = (_name: string, _options: object, hold: () => Promise<void>) =>
    new Promise<void>((resolve, reject) =>
      requests.push({
        grant: () => hold().then(resolve),
        steal: () => reject(new Error("stolen")),
      }),
    );
  vi.stubGlobal("navigator", { locks: { request } });
  startAccount();
  followAccountSwitches();
  sessionStorage.setItem(oidcSessionKey, "{}");
  const rename = (locale: string) => appStore.set(appStateAtom, (state) => ({ ...state, locale }));
  rename("last change");
  requests[0]?.steal();
  await vi.advanceTimersByTimeAsync(1);
  expect(localStorage.getItem("kvelo_v1")).toContain("last change");

  localStorage.setItem("kvelo_v1", "the new owner's");
  rename("late change");
  await vi.advanceTimersByTimeAsync(5000);
  expect(localStorage.getItem("kvelo_v1")).toBe("the new owner's");
  expect(reload).not.toHaveBeenCalled();

  requests[1]?.grant();
  await vi.advanceTimersByTimeAsync(1000);
  expect(sessionStorage.getItem(oidcSessionKey)).toBeNull();
  expect(reload).toHaveBeenCalledTimes(1);
});
