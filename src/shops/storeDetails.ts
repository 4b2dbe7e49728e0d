import { canFetchPlaceData } from "../briefs/placeDataAccess";
import type { Store } from "../state/types";
import { findStoreDetails, type StoreDetails } from "../sync/calls/googlePlaces";
import { findStore } from "./useStores";

const isBlank = (text: string | null | undefined) => !text?.trim();

/** Fills blank fields. `force` also replaces hours and contacts, but never address or position. */
function detailsPatch(store: Store, found: StoreDetails, force: boolean): Partial<Store> {
  const takes = (text: string, own: string | undefined) => text && (force || isBlank(own));
  const { hours, hoursDays, phone, website, address, position, openNow } = found;
  // Old weekday lines would hide hours that were found as a text only.
  const takesDays = store.hoursDays?.length
    ? force && (hours || hoursDays.length > 0)
    : hoursDays.length > 0;
  return {
    ...(takes(hours, store.hours) && { hours }),
    ...(takesDays && { hoursDays }),
    ...(takes(phone, store.phone) && { phone }),
    ...(takes(website, store.web) && { web: website }),
    ...(address && isBlank(store.addr) && { addr: address }),
    ...(store.lat == null && position),
    ...(openNow !== null && openNow !== store.open && { open: openNow }),
  };
}

interface FillOptions {
  force?: boolean;
  /** What to search for in place of the stored name and address. */
  name?: string;
  addr?: string;
}

/** Looks the shop up on the web. Returns the fields to change, or null; never rejects. */
export async function fillStoreDetails(
  id: string,
  { force = false, name, addr }: FillOptions = {},
) {
  const asked = findStore(id);
  if (!asked || !canFetchPlaceData()) return null;
  const place = { ...asked, name: name || asked.name, address: addr || asked.addr };
  if (isBlank(place.name) && isBlank(place.address)) return null;
  const found = await findStoreDetails(place).catch(() => null);
  // The user may have filled in or removed the shop meanwhile.
  const store = findStore(id);
  const patch = found && store ? detailsPatch(store, found, force) : {};
  return Object.keys(patch).length ? patch : null;
}
