import { afterEach, expect, it } from "vitest";
import { setSandboxOwner } from "../../auth/sandboxOwner";
import { accessTokenAtom, authSubjectAtom } from "../../auth/session";
import { appStateAtom, appStore } from "../../state/appState";
import { defaultAppState } from "../../state/defaultAppState";
import type { AuthState } from "../../state/types";
import { isStartSettled } from "./accountReady";

afterEach(() => localStorage.clear());

const guest = defaultAppState.auth;
const jana: AuthState = {
  mode: "logged",
  user: { sub: "jana", name: "", email: "", initials: "" },
};

it.each([
  ["a guest's", true, { auth: guest }],
  ["a guest's who has just signed in", false, { auth: guest, token: "jana" }],
  ["a merged account's", true, { auth: jana, token: "jana", merged: "logged:jana" }],
  ["an account's before its first merge", false, { auth: jana, token: "jana" }],
  [
    "an account's with another one's token",
    false,
    { auth: jana, token: "petr", merged: "logged:jana" },
  ],
  ["another account's", false, { auth: jana, token: "jana", merged: "logged:jana", owner: "petr" }],
])(
  "a start with %s data is settled: %s",
  (_whose, settled, {
    auth,
    ...device
  }: {
    auth: AuthState;
    token?: string;
    merged?: string;
    owner?: string;
  }) => {
    if (device.owner) setSandboxOwner(device.owner);
    appStore.set(accessTokenAtom, device.token ?? null);
    appStore.set(authSubjectAtom, device.token ?? null);
    appStore.set(appStateAtom, { ...defaultAppState, auth, serverMergedKey: device.merged });
    expect(isStartSettled()).toBe(settled);
  },
);
