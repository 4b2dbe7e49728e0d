import { expect, it, onTestFinished, vi } from "vitest";
import { household, people } from "../dev/household";
import { accessTokenHolder } from "../src/auth/session";
import type { AppState } from "../src/state/types";
import { mergeServerState } from "../src/sync/merge/mergeServerState";
import { fetchServerState } from "../src/sync/snapshot";
import { createBackend } from "./backend";
import { addSamples } from "./samples";

/** The order of the stored lists says nothing: screens sort them. */
function comparable({ lists, ...state }: AppState) {
  return { ...state, lists: Object.fromEntries(lists.map((list) => [list.id, list])) };
}

it("gives the household back, so that a merge keeps all that it holds", async () => {
  const backend = createBackend();
  onTestFinished(backend.close);
  addSamples(backend.db, household);
  accessTokenHolder.setAccessToken("token");
  vi.stubGlobal("fetch", async (url: string, { body }: { body: string }) => {
    const reply = backend.call(
      { userId: people.jana.sub },
      new URL(url).pathname,
      JSON.parse(body),
    );
    return Response.json(reply.body, { status: reply.status });
  });
  const merged = mergeServerState(household, await fetchServerState());
  expect(comparable(merged)).toMatchObject(comparable(household));
});
