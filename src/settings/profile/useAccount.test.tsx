import "fake-indexeddb/auto";
import { act } from "react";
import { createRoot } from "react-dom/client";
import { expect, it, vi } from "vitest";
import { appStateAtom, appStore } from "../../state/appState";
import { getPhotos, putPhoto } from "../../state/photoStore";
import { startAccount } from "../../sync/testAccount";
import { useAccount } from "./useAccount";

vi.mock("../../sync/account/signOut");

let account: ReturnType<typeof useAccount>;

function Profile() {
  account = useAccount();
  return null;
}

it("deletes the account's photos, also those in lists that leave with it", async () => {
  await putPhoto("p", "data:,1");
  const items = [{ id: "i", name: "Sůl", photos: ["p"] }];
  const lists = [{ id: "l", serverId: 2, name: "Chata", sharedBy: "Petr", items }];
  startAccount({ lists }, [], () => {
    appStore.set(appStateAtom, (tree) => ({ ...tree, lists: [] }));
    return {};
  });
  await act(async () => createRoot(document.createElement("div")).render(<Profile />));
  await act(() => account.deleteAccount());
  expect(await getPhotos(["p"])).toEqual({});
});
