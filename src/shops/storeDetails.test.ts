import { expect, it, vi } from "vitest";
import { startWith } from "../lists/testLists";
import type { Store } from "../state/types";
import { api } from "../sync/api";
import { fillStoreDetails } from "./storeDetails";
import { storeShort } from "./useStores";

const have = (fields: Partial<Store>) =>
  startWith([], {
    auth: { mode: "logged", user: { sub: "u1" } },
    stores: [{ id: "s", name: "Večerka", photos: [], ...fields }],
  });

const details = { hours: "8-18", phone: "222", address: "Nová 1", lat: 50, lng: 14 };
const known = { addr: "Stará 2", lat: 49, phone: "111", hoursDays: [{ dow: 0, text: "9-10" }] };

it.each([
  [{}, false, { hours: "8-18", phone: "222", addr: "Nová 1", lat: 50, lng: 14 }],
  [{ ...known, hours: "9-10" }, false, null],
  [known, true, { hours: "8-18", hoursDays: [], phone: "222" }],
])("fills %j, as it is when the reply comes (force: %s)", async (fields, force, patch) => {
  have({});
  vi.spyOn(api, "post").mockResolvedValue({ details });
  const filling = fillStoreDetails("s", { force });
  have(fields);
  expect(await filling).toEqual(patch);
});

it("keeps an emoji whole in the tile", () => expect(storeShort("🛒 Večerka")).toBe("🛒"));
