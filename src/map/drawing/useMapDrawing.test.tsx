import { act } from "react";
import { createRoot } from "react-dom/client";
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import { appStateAtom, appStore } from "../../state/appState";
import { defaultAppState } from "../../state/defaultAppState";
import type { AppState, ServerId } from "../../state/types";
import { ApiError, AuthError } from "../../sync/apiErrors";
import { appendMapDrawingOps } from "../../sync/calls/mapDrawings";
import { readDrawing } from "./drawingStore";
import { useMapDrawing } from "./useMapDrawing";

vi.mock("../../sync/calls/mapDrawings", () => ({
  getMapDrawing: async () => ({ ops: [] }),
  appendMapDrawingOps: vi.fn(),
}));

const append = vi.mocked(appendMapDrawingOps);
let root: ReturnType<typeof createRoot>;
let drawing: ReturnType<typeof useMapDrawing>;

function ListMap({ serverId }: { serverId: ServerId }) {
  drawing = useMapDrawing("l1", serverId);
  return null;
}

const open = (serverId: ServerId = 7) =>
  act(async () => root.render(<ListMap serverId={serverId} />));
const close = () => act(async () => root.render(null));
const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
const draw = (count = 1) =>
  act(async () => drawing.commit(Array(count).fill({ kind: "erase", target: "a" })));
const sentCounts = () => append.mock.calls.map(([, ops]) => ops.length);
const change = (patch: Partial<AppState>) =>
  act(async () => appStore.set(appStateAtom, (state) => ({ ...state, ...patch })));

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, "warn").mockImplementation(() => {});
  append.mockReset();
  appStore.set(appStateAtom, { ...defaultAppState, auth: { mode: "logged", user: null } });
  root = createRoot(document.createElement("div"));
});

afterEach(async () => {
  await close();
  vi.useRealTimers();
});

it("holds ops until the list has a server id, then sends them in batches", async () => {
  await open(null);
  await draw(450);
  await wait(5000);
  expect(sentCounts()).toEqual([]);
  await open(7);
  for (const sent of [[200], [200, 200], [200, 200, 50]]) {
    await wait(1500);
    expect(sentCounts()).toEqual(sent);
  }
  expect(readDrawing("list:l1").pending).toEqual([]);
});

it.each([
  [new ApiError("", 400, null), 1],
  [new ApiError("", 429, null), 2],
  [new ApiError("", 503, null), 2],
  [new AuthError(), 2],
])("after %s the batch has been sent %i times", async (error, times) => {
  append.mockRejectedValueOnce(error);
  await open();
  await draw();
  await wait(32_000);
  expect(append).toHaveBeenCalledTimes(1);
  await wait(1000);
  expect(append).toHaveBeenCalledTimes(times);
  expect(readDrawing("list:l1")).toMatchObject({ ops: [{ kind: "erase" }], pending: [] });
});

it("sends all that is pending when the map closes", async () => {
  await open();
  await draw(201);
  await close();
  expect(sentCounts()).toEqual([200, 1]);
});

it("sends nothing once places stay on the device", async () => {
  await open();
  await draw();
  await change({ prefs: { localMapPlacesOnly: true } });
  await wait(5000);
  await close();
  expect(sentCounts()).toEqual([]);
});

it("skips what is broken in the stored drawing", async () => {
  const stored = { ops: [null, { id: "a", t: 1, kind: "stroke", pts: "x" }], hidden: null };
  await change({ mapDrawings: { "list:l1": stored as never } });
  await open();
  expect(drawing).toMatchObject({ ops: [], hidden: [], active: "default" });
});
