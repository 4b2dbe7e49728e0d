import { Provider } from "jotai";
import { act } from "react";
import { createRoot } from "react-dom/client";
import { beforeEach, expect, it, vi } from "vitest";
import { authSubjectAtom } from "../../../auth/session";
import { appStateAtom, appStore } from "../../../state/appState";
import { defaultAppState } from "../../../state/defaultAppState";
import { initialSyncDoneAtom } from "../../../sync/initialSync";
import { SplashScreen } from "./SplashScreen";

vi.mock("../../../native/platform", () => ({
  isNativeApp: () => true,
  isNativeAndroid: () => true,
}));

const container = document.createElement("div");

function open(): void {
  const root = createRoot(container);
  act(() =>
    root.render(
      <Provider store={appStore}>
        <SplashScreen />
      </Provider>,
    ),
  );
  close = () => act(() => root.unmount());
}
let close: () => void;

beforeEach(() => {
  vi.useFakeTimers();
  appStore.set(initialSyncDoneAtom, false);
  return () => {
    close();
    appStore.set(authSubjectAtom, null);
    appStore.set(appStateAtom, defaultAppState);
    localStorage.clear();
    vi.useRealTimers();
  };
});

const wait = (ms: number) => act(() => vi.advanceTimersByTime(ms));
const rendered = () =>
  [".splash", ".splash-card"].map((part) => Boolean(container.querySelector(part)));

it("covers the app until the merge ends, and shows the card only after a delay", () => {
  open();
  wait(599);
  expect(rendered()).toEqual([true, false]);
  wait(1);
  expect(rendered()).toEqual([true, true]);
  act(() => appStore.set(initialSyncDoneAtom, true));
  expect(rendered()).toEqual([false, false]);
});

it("gives up on a merge that hangs", () => {
  open();
  wait(10_000);
  expect(rendered()).toEqual([false, false]);
});

it("is skipped for a returning user, unless the token belongs to someone else", () => {
  localStorage.setItem("zelvio_sandbox_owner", "jana");
  localStorage.setItem(
    "zelvio_session_verified",
    JSON.stringify({ sub: "jana", at: Date.now() - 3_600_000 }),
  );
  appStore.set(appStateAtom, {
    ...defaultAppState,
    migrationDone: true,
    auth: { mode: "logged", user: { sub: "jana" } },
  });
  open();
  expect(rendered()).toEqual([false, false]);
  act(() => appStore.set(authSubjectAtom, "petr"));
  expect(rendered()).toEqual([true, false]);
});
