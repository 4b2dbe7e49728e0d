import { dropPhotos } from "../photos/photoCleanup";
import { currentState } from "../state/appState";
import { isHexColor } from "../state/colors";
import { photoRefIds } from "../state/photoRefs";
import type { Store } from "../state/types";
import { useEntityCollection } from "../sync/useEntityCollection";

/** Reads the current state, for use after an `await`. */
export const findStore = (id: string) => currentState().stores.find((store) => store.id === id);

/** The letter of a shop's tile. By code point, so that an emoji stays whole. */
export const storeShort = (name: string) => ([...name][0] ?? "?").toUpperCase();

export const defaultStoreColor = "#0E9B8F";

export const storeColor = ({ color }: Store) => (isHexColor(color) ? color : defaultStoreColor);

export function useStores() {
  const { items, add, update, remove } = useEntityCollection("store");
  return {
    stores: items,
    addStore: (fields: Partial<Store> & { name: string }) =>
      add({ short: storeShort(fields.name), ...fields }),
    updateStore: update,
    toggleFav: (id: string) => update(id, { fav: !findStore(id)?.fav }),
    /** With its photos. Shops have no trash. */
    removeStore(id: string) {
      const photoIds = photoRefIds(findStore(id)?.photos);
      remove(id);
      dropPhotos(photoIds, "[useStores] úklid fotek selhal");
    },
  };
}
