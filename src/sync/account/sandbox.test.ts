import { beforeEach, expect, it, vi } from "vitest";
import { appStateAtom, appStore } from "../../state/appState";
import { appStorage, freezeAppStorage } from "../../state/appStorage";
import { bootstrapNativeStorage } from "../../state/bootstrapNativeStorage";
import { fillLocalStorage } from "../../state/testStorage";
import type { AuthState } from "../../state/types";
import { signedOut } from "./freshState";
import { leaveToAnonSandbox, switchSandbox } from "./sandbox";

const phone = new Map<string, string>();
/** Native writes until Android ends the app. */
let writesLeft = Number.POSITIVE_INFINITY;
let refusedKey = "";

vi.mock("../../native/platform", async (original) => ({
  ...(await original<object>()),
  isNativeApp: () => true,
}));
vi.mock("../../native/keyValueStore", () => ({
  nativeStorageGet: async (key: string) => phone.get(key) ?? null,
  nativeStorageSet: async (key: string, text: string) => {
    if (writesLeft-- <= 0) return new Promise(() => {});
    if (key === refusedKey) return false;
    phone.set(key, text);
    return true;
  },
}));

const keys = ["kvelo_v1", "zelvio_sync_queue", "zelvio_client_to_server"];
const auth: AuthState = { mode: "logged", user: { sub: "jana" } };
const dataOf = (owner: string) => [
  { auth, lists: [{ id: owner, items: [{ id: `item of ${owner}` }] }] },
  [{ id: `op of ${owner}` }],
  { a: owner },
];
const stored = (key: string) => JSON.parse(localStorage.getItem(key) || phone.get(key) || "null");
const accountAt = (suffix: string) => keys.map((key) => stored(key + suffix));

function putBack(before: Record<string, string>): void {
  localStorage.clear();
  for (const [key, text] of Object.entries(before)) localStorage.setItem(key, text);
}

/** The start after the app was ended. */
async function restart(): Promise<void> {
  writesLeft = Number.POSITIVE_INFINITY;
  refusedKey = "";
  await bootstrapNativeStorage();
}

beforeEach(() => {
  writesLeft = Number.POSITIVE_INFINITY;
  refusedKey = "";
  localStorage.clear();
  phone.clear();
  for (const [owner, suffix] of [
    ["anon", ""],
    ["jana", "__jana"],
  ] as const) {
    dataOf(owner).forEach((value, index) => {
      localStorage.setItem(keys[index] + suffix, JSON.stringify(value));
      phone.set(keys[index] + suffix, JSON.stringify(value));
    });
  }
  localStorage.setItem("zelvio_sandbox_owner", "anon");
  phone.set("zelvio_sandbox_owner", "anon");
  return () => freezeAppStorage()();
});

function expectWholeAccounts(): void {
  const owner = localStorage.getItem("zelvio_sandbox_owner") ?? "";
  const other = owner === "anon" ? "jana" : "anon";
  expect(accountAt("")).toEqual(dataOf(owner));
  expect(accountAt(`__${other}`)).toEqual(dataOf(other));
  for (const key of keys) expect(phone.get(key)).toBe(localStorage.getItem(key));
}

const moments = Array.from({ length: 12 }, (_, writes) => writes);
it.each([
  ...moments.map((writes) => ({ writes, loses: "nothing" })),
  // The web view stores late, so its last seconds can be missing.
  ...moments.map((writes) => ({ writes, loses: "the switch" })),
])(
  "mixes no accounts when Android ends the app after $writes native writes, and localStorage loses $loses",
  async ({ writes, loses }) => {
    const before = { ...localStorage };
    writesLeft = writes;
    void switchSandbox("jana", auth).then(bootstrapNativeStorage);
    await vi.waitFor(() => expect(writesLeft).toBeLessThan(0), { interval: 1 });
    if (loses !== "nothing") putBack(before);
    await restart();
    expectWholeAccounts();
  },
);

it("keeps a switch that localStorage loses after the next start", async () => {
  const before = { ...localStorage };
  await switchSandbox("jana", auth);
  await restart();
  putBack(before);
  await restart();
  expect(localStorage.getItem("zelvio_sandbox_owner")).toBe("jana");
  expectWholeAccounts();
});

it("mixes no accounts when the native store refuses the tree", async () => {
  refusedKey = "kvelo_v1";
  await switchSandbox("jana", auth);
  await restart();
  expectWholeAccounts();
});

it("gives no account's data to the anonymous user, also if the browser has emptied localStorage", async () => {
  localStorage.clear();
  phone.clear();
  appStore.set(appStateAtom, (state) => ({ ...state, auth, activeListId: "hers" }));
  await leaveToAnonSandbox();
  expect(stored("kvelo_v1__jana")).toMatchObject({ activeListId: "hers" });
  expect(stored("kvelo_v1")).toMatchObject({ auth: signedOut, activeListId: null });
});

it("changes nothing when localStorage is full", async () => {
  const before = { ...localStorage };
  fillLocalStorage((key, text) => key === "zelvio_client_to_server" && text.includes("jana"));
  await expect(switchSandbox("jana", auth)).rejects.toThrow("full");
  vi.unstubAllGlobals();
  expect({ ...localStorage }).toEqual(before);
});

it("keeps the data of a sign-out that comes before they have changed their owner", async () => {
  await leaveToAnonSandbox();
  await restart();
  const [state, ...rest] = dataOf("anon");
  expect(accountAt("")).toEqual([{ ...state, auth: signedOut }, ...rest]);
  expect(localStorage.getItem("kvelo_v1__anon")).toBeNull();
});

it("still has what a full localStorage has refused when the switch fails, too", async () => {
  fillLocalStorage((_, text) => text.includes("latest"));
  appStore.set(appStateAtom, (state) => ({ ...state, activeListId: "latest" }));
  await expect(switchSandbox("jana", auth)).rejects.toThrow("full");
  vi.unstubAllGlobals();
  expect(appStorage.getItem("kvelo_v1", {})).toMatchObject({ activeListId: "latest" });
});
