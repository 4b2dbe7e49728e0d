import { expect, it, vi } from "vitest";
import { appStore } from "../../state/appState";
import { refreshRequestsAtom } from "../syncStatus";
import { watchResumeRefresh } from "./refreshOnResume";

vi.mock("../../shell/navigation/mainView", () => ({ watchRoute: () => () => {} }));

it("refreshes on resume once a minute, and after the clock was put back", () => {
  const start = Date.now();
  vi.useFakeTimers();
  watchResumeRefresh();
  const requestsAfter = [30, 70, 100, -3600].map((seconds) => {
    vi.setSystemTime(start + seconds * 1000);
    document.dispatchEvent(new Event("visibilitychange"));
    return appStore.get(refreshRequestsAtom);
  });
  expect(requestsAfter).toEqual([0, 1, 1, 2]);
});
