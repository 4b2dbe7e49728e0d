import { isSameName } from "../catalogue/categories";
import type { Store } from "../state/types";

/** The colour of the saved shop with that name. */
export function shopColor(stores: readonly Store[], shopName: string): string | undefined {
  return stores.find(({ name }) => isSameName(name, shopName.trim()))?.color;
}
