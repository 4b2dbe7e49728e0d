import { Provider } from "jotai";
import { act } from "react";
import { createRoot } from "react-dom/client";
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import { setSandboxOwner } from "../auth/sandboxOwner";
import { consentAtom } from "../legal/consent";
import { appStateAtom, appStore } from "../state/appState";
import { defaultAppState } from "../state/defaultAppState";
import type { AuthMode, AuthUser } from "../state/types";
import { guideOpenAtom } from "./guideAtoms";
import { guideFlagsSetTo } from "./guideFlags";
import { useTourPhase } from "./useTourPhase";

vi.mock("../shell/useCurrentRoute", () => ({ useCurrentRoute: () => ({ path: "/" }) }));

const container = document.createElement("div");
const root = createRoot(container);
const Phase = () => useTourPhase();
const seen = guideFlagsSetTo(true);

function start({ mode = "logged", flags = {}, requested = false, owner = "jana" }) {
  const auth = { mode: mode as AuthMode, user: { sub: "jana" } as AuthUser };
  appStore.set(appStateAtom, { ...defaultAppState, ...flags, auth });
  appStore.set(guideOpenAtom, requested);
  appStore.set(consentAtom, "seen");
  setSandboxOwner(owner);
  act(() =>
    root.render(
      <Provider store={appStore}>
        <Phase />
      </Provider>,
    ),
  );
}

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  act(() => root.render(null));
  vi.useRealTimers();
});

it.each([
  [{}, "showing"],
  [{ flags: seen }, "hidden"],
  [{ flags: { ...seen, vicinityGuideCompleted: false } }, "showing"],
  [{ flags: seen, requested: true }, "showing"],
  [{ mode: "none", requested: true }, "hidden"],
  [{ mode: "preview" }, "hidden"],
  [{ mode: "preview", requested: true, owner: "anon" }, "showing"],
  [{ owner: "petr" }, "holding"],
])("decides case %#", (situation, phase) => {
  start(situation);
  expect(container.textContent).toBe(phase);
});

it("holds until the data have their owner, and for 10 s at most", () => {
  start({ owner: "anon" });
  act(() => void vi.advanceTimersByTime(9999));
  expect(container.textContent).toBe("holding");
  act(() => setSandboxOwner("jana"));
  expect(container.textContent).toBe("showing");

  act(() => setSandboxOwner("petr"));
  act(() => void vi.advanceTimersByTime(9999));
  expect(container.textContent).toBe("holding");
  act(() => void vi.advanceTimersByTime(1));
  expect(container.textContent).toBe("showing");
});
