import { afterEach, beforeEach, expect, it, vi } from "vitest";
import { accessTokenAtom } from "../../auth/session";
import { appStateAtom, appStore } from "../../state/appState";
import { defaultAppState } from "../../state/defaultAppState";
import { networkAtom } from "../../state/network";
import type { AppState, MapDrawingOp, ServerId } from "../../state/types";
import { ApiError, AuthError } from "../../sync/apiErrors";
import { appendMapDrawingOps } from "../../sync/calls/mapDrawings";
import { readDrawing, updateDrawing } from "./drawingStore";
import { watchDrawings } from "./drawingUpload";

vi.mock("../../sync/calls/mapDrawings", () => ({ appendMapDrawingOps: vi.fn() }));

const append = vi.mocked(appendMapDrawingOps);
const sent = () => append.mock.calls.map(([listId, ops]) => [listId, ops.length]);
const wait = (ms: number) => vi.advanceTimersByTimeAsync(ms);
const change = (patch: Partial<AppState>) =>
  appStore.set(appStateAtom, (state) => ({ ...state, ...patch }));
const saveList = (serverId: ServerId) =>
  change({ lists: [{ id: "l1", name: "Víkend", items: [], serverId }] });
const connect = (connected: boolean) =>
  appStore.set(networkAtom, { connected, connectionType: "wifi" });
let stop: () => void;

function draw(count = 1, key = "list:l1"): void {
  const { ops, pending } = readDrawing(key);
  const added = Array.from({ length: count }, (_, index): MapDrawingOp => {
    return { id: `d${ops.length + index}`, t: 1, kind: "erase", target: "a" };
  });
  updateDrawing(key, {
    ops: [...ops, ...added],
    pending: [...pending, ...added.map(({ id }) => id)],
  });
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, "warn").mockImplementation(() => {});
  append.mockReset();
  appStore.set(appStateAtom, { ...defaultAppState, auth: { mode: "logged", user: null } });
  appStore.set(accessTokenAtom, "token");
  connect(true);
  saveList(7);
  stop = watchDrawings();
});

afterEach(() => {
  stop();
  vi.useRealTimers();
});

it("sends every map's offline drawing on reconnection", async () => {
  connect(false);
  draw();
  draw(2, "main");
  await wait(60_000);
  expect(sent()).toEqual([]);
  connect(true);
  await wait(1500);
  expect(sent()).toEqual([
    [7, 1],
    [null, 2],
  ]);
});

it("holds ops until the list has a server id, then sends them in batches", async () => {
  saveList(null);
  draw(450);
  await wait(5000);
  expect(sent()).toEqual([]);
  saveList(7);
  for (const count of [200, 200, 50]) {
    await wait(1500);
    expect(sent().at(-1)).toEqual([7, count]);
  }
  await wait(60_000);
  expect(append).toHaveBeenCalledTimes(3);
  expect(readDrawing("list:l1").pending).toEqual([]);
});

it.each([
  [new ApiError("", 400, null), 1],
  [new ApiError("", 429, null), 2],
  [new ApiError("", 503, null), 2],
  [new AuthError(), 2],
])("after %s the batch has been sent %i times", async (error, times) => {
  append.mockRejectedValueOnce(error);
  draw();
  await wait(32_000);
  expect(append).toHaveBeenCalledTimes(1);
  await wait(1000);
  expect(append).toHaveBeenCalledTimes(times);
  expect(readDrawing("list:l1")).toMatchObject({ ops: [{ kind: "erase" }], pending: [] });
});

it("sends nothing once places stay on the device", async () => {
  draw();
  change({ prefs: { localMapPlacesOnly: true } });
  await wait(5000);
  expect(sent()).toEqual([]);
});
