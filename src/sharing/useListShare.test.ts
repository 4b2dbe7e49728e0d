import { afterEach, expect, it, vi } from "vitest";
import { listOf, startWith, toast } from "../lists/testLists";
import { navigation } from "../shell/navigation/useNavigation";
import { currentState } from "../state/appState";
import { api } from "../sync/api";
import { ApiError } from "../sync/apiErrors";
import { listShare } from "./useListShare";

const { shareList, revokeShareLink } = listShare;
const stored = () => currentState().lists[0];
const list = listOf("l", [], { familyIds: [1], isShared: true });

afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

const failing = (name: string) => ({ share: () => Promise.reject(new DOMException("", name)) });

it.each([
  ["is missing", {}, 1],
  ["is refused", failing("NotAllowedError"), 1],
  ["is cancelled", failing("AbortError"), 0],
])("when the share sheet %s, the link is live", async (_, browser, linkSheets) => {
  startWith([list]);
  vi.stubGlobal("navigator", browser);
  vi.spyOn(api, "post").mockResolvedValue({ token: "abc" });
  const navigate = vi.spyOn(navigation, "navigate").mockImplementation(() => {});
  await shareList(list);
  expect(stored()?.hasShareLink).toBe(true);
  expect(navigate).toHaveBeenCalledTimes(linkSheets);
});

it.each([
  ["a reply without a token", async () => ({}), "Sdílení se nepovedlo"],
  [
    "a refusal",
    () => Promise.reject(new ApiError("", 403, null)),
    "Odkaz může poslat jen vlastník",
  ],
])("changes nothing after %s", async (_, post, text) => {
  startWith([list]);
  vi.spyOn(api, "post").mockImplementation(post);
  await shareList(list);
  expect([toast(), stored()]).toEqual([text, list]);
});

it("keeps a list shared with its family when the link is revoked", async () => {
  startWith([{ ...list, hasShareLink: true }]);
  vi.spyOn(api, "post").mockResolvedValue(null);
  await revokeShareLink(list);
  expect(stored()).toMatchObject({ hasShareLink: false, isShared: true });
});
