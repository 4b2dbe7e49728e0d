/*
 * Runs the catalogue and brief hooks against a fake api.post whose promises the tests settle by
 * hand. Probe renders a hook and publishes its latest result in hook.now, while each post is
 * recorded in requests under its order of arrival, so answer(1, …) settles the second one. That
 * lets a test reverse the order of replies. Timers are fake, so waits are exact and cost no real
 * time.
 */
import { act } from "react";
import { createRoot } from "react-dom/client";
import { beforeEach, describe, expect, it, vi } from "vitest";
import { appStateAtom, appStore } from "../state/appState";
import { networkAtom } from "../state/network";
import { api } from "../sync/api";
import { ApiError } from "../sync/apiErrors";
import { communityListOf } from "../sync/calls/community";
import { useCommunity } from "./catalogue/useCommunity";
import { useCommunityPlaceBriefs } from "./detail/useCommunityPlaceBriefs";

/**
 * vi.mock is hoisted above the imports, so the object its factory reads has to be hoisted too.
 * Tests flip the flag to simulate another page on top.
 */
const router = vi.hoisted(() => ({ isCurrentPage: true }));
vi.mock("../shell/navigation/useIsCurrentPage", () => ({
  useIsCurrentPage: () => router.isCurrentPage,
}));

const root = createRoot(document.createElement("div"));
/**
 * Emptied before each test, so the indexes start at 0 again.
 */
let requests: { body: unknown; resolve(reply: unknown): void; reject(error: unknown): void }[];

function Probe({ useHook, hook }: { useHook: () => unknown; hook: { now: unknown } }) {
  hook.now = useHook();
  return null;
}

/**
 * Uses the one shared root: a second call within a test updates the mounted Probe and keeps the
 * hook's state. It returns a new holder, and the earlier one is no longer updated.
 */
async function render<Result>(useHook: () => Result) {
  const hook = {} as { now: Result };
  await act(async () => root.render(<Probe useHook={useHook} hook={hook} />));
  return hook;
}

/**
 * act lets the hook process the reply and render before the test goes on.
 */
const answer = (index: number, reply: unknown) => act(async () => requests[index]?.resolve(reply));
const fail = (index: number, status: number) =>
  act(async () => requests[index]?.reject(new ApiError("/", status, null)));
/**
 * The async variant also lets promises settle between timers, which a poll needs in order to
 * schedule the next.
 */
const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
const connect = (connected: boolean) =>
  act(async () => appStore.set(networkAtom, (now) => ({ ...now, connected })));

beforeEach(() => {
  vi.useFakeTimers();
  requests = [];
  router.isCurrentPage = true;
  vi.spyOn(api, "post").mockImplementation(
    (_, body) => new Promise((resolve, reject) => requests.push({ body, resolve, reject })),
  );
  appStore.set(appStateAtom, (state) => ({ ...state, auth: { mode: "logged", user: null } }));
  // Vitest runs the returned function after the test. Unmounting comes first, so that the hook's
  // cleanup still clears its fake timers.
  return async () => {
    await act(async () => root.render(null));
    vi.useRealTimers();
  };
});

describe("the catalogue", () => {
  const page = (...ids: number[]) => ({ lists: ids.map((id) => ({ id })), hasMore: true });

  // The double loadMore yields one request with skip 2, the search another with skip 0. Their
  // replies arrive in reverse, and the late page with 3 and 4 must not join the result 9.
  it("requests a page once, and drops it when the search has changed meanwhile", async () => {
    const hook = await render(() => useCommunity(null));
    await answer(0, page(1, 2));
    await act(async () => void [hook.now.loadMore(), hook.now.loadMore()]);
    await act(async () => hook.now.setSearch("pivo"));
    await answer(2, page(9));
    await answer(1, page(3, 4));
    expect(requests.map(({ body }) => body)).toMatchObject([0, 2, 0].map((skip) => ({ skip })));
    expect(hook.now.lists).toMatchObject([{ id: 9 }]);
  });

  // The failure arrives while offline; going online must send the second request without any call
  // from the test.
  it("tries again on reconnection", async () => {
    const hook = await render(() => useCommunity(null));
    await connect(false);
    await fail(0, 503);
    expect(hook.now.error).toBe("Komunitu se nepodařilo načíst");
    await connect(true);
    await answer(1, page(1));
    expect(hook.now).toMatchObject({ error: null, lists: [{ id: 1 }] });
  });
});

describe("briefs", () => {
  const { places } = communityListOf({ places: [{ id: 1, name: "Kavárna", lat: 50, lng: 14 }] });
  const ready = { items: [{ brief: { summary: "Hotovo" } }] };

  // The first wait is 4000 ms and the next 5600, so nothing may be sent after 5599 ms and the
  // third request is due one millisecond later.
  it("polls with growing waits, also after a failure, until nothing is pending", async () => {
    const hook = await render(() => useCommunityPlaceBriefs(places));
    await answer(0, { items: [{ pending: true }] });
    await wait(4000);
    await fail(1, 503);
    await wait(5599);
    expect(requests).toHaveLength(2);
    await wait(1);
    await answer(2, ready);
    await wait(60_000);
    expect([requests.length, hook.now.byId[1]?.brief?.summary]).toEqual([3, "Hotovo"]);
  });

  it("stops polling after a refusal", async () => {
    const hook = await render(() => useCommunityPlaceBriefs(places));
    await fail(0, 403);
    await wait(60_000);
    expect([requests.length, hook.now.byId[1]?.pending]).toEqual([1, false]);
  });

  it("stops polling under another page", async () => {
    await render(() => useCommunityPlaceBriefs(places));
    await answer(0, { items: [{ pending: true }] });
    router.isCurrentPage = false;
    // The mocked flag isn't reactive, so a new render is needed for the hook to read it.
    await render(() => useCommunityPlaceBriefs(places));
    await wait(60_000);
    expect(requests).toHaveLength(1);
  });

  // The first reply has nothing pending, which ends the polling. The renewal is request 1, and its
  // pending reply must bring request 2 after the first wait of 4000 ms.
  it("polls again when a renewal comes back pending", async () => {
    const hook = await render(() => useCommunityPlaceBriefs(places));
    await answer(0, { items: [{}] });
    await act(async () => void hook.now.refreshPlace(places[0]!));
    await answer(1, { pending: true });
    await wait(4000);
    await answer(2, ready);
    expect(hook.now.byId[1]?.brief?.summary).toBe("Hotovo");
  });
});
