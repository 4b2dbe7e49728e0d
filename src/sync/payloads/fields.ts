import { clearedField, isClearFlag } from "../../state/clearFlags";
import { amountOf, quantityText, readQuantity } from "../../state/listModel/quantity";
import type { ItemDto } from "../serverRecords";

/** What a server call needs; its fields have the server's names. */
export type Payload = Record<string, unknown>;

/** The server's names of our fields, where they differ. */
const serverNames: Partial<Record<string, string>> = {
  checked: "isChecked",
  locked: "isLocked",
  fav: "isFavorite",
  open: "isOpen",
  on: "isOn",
  addr: "address",
  web: "website",
};

const localNames: Partial<Record<string, string>> = {
  ...Object.fromEntries(Object.entries(serverNames).map(([local, server]) => [server, local])),
  quantity: "qty",
};

/** These fields of a change, under the server's names. Absent ones stay out. */
export function serverFields<Patch extends object>(
  patch: Patch,
  ...fields: (keyof Patch & string)[]
): Payload {
  return Object.fromEntries(
    fields
      .filter((field) => patch[field] !== undefined)
      .map((field) => [serverNames[field] ?? field, patch[field]]),
  );
}

/** The way back: the local field that a field of an update's payload is about. */
export function localName(name: string): string {
  const field = isClearFlag(name) ? clearedField(name) : name;
  return localNames[field] ?? field;
}

/** For fields that the server empties by a clear flag, not by null. */
export function valueOrClear(field: string, value: unknown): Payload {
  if (value === undefined) return {};
  if (value !== null) return { [field]: value };
  return { [`clear${field.charAt(0).toUpperCase()}${field.slice(1)}`]: true };
}

export function ratingPayload(patch: { rating?: number | null; clearRating?: boolean }): Payload {
  if (patch.clearRating) return { clearRating: true };
  return "rating" in patch ? valueOrClear("rating", patch.rating ?? null) : {};
}

/** A quantity text in its two parts. Older records hold a bare number. */
export function quantityPayload(qty: unknown, unit: string | null = null): Payload {
  if (typeof qty !== "string") return { quantity: qty ?? 1, unit };
  return { quantity: amountOf(qty), unit: readQuantity(qty).unit || null };
}

export function qtyFromDto({ quantity, unit }: Pick<ItemDto, "quantity" | "unit">): string {
  return quantity ? quantityText(quantity, unit) : "";
}
