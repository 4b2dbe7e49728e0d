import { amountOf, readQuantity } from "../../state/listModel/quantity";

/** What a server call needs; its fields have the server's names. */
export type Payload = Record<string, unknown>;

/** The fields of a change that the server knows, under its names. Absent ones stay out. */
export function renamed<Patch extends object>(
  patch: Patch,
  names: Partial<Record<keyof Patch, string>>,
): Payload {
  const payload: Payload = {};
  for (const field in names) {
    const value = patch[field];
    if (value !== undefined) payload[names[field] ?? field] = value;
  }
  return payload;
}

/** The same for fields that the server names as we do. */
export function sameNamed<Patch extends object>(
  patch: Patch,
  ...fields: (keyof Patch & string)[]
): Payload {
  return Object.fromEntries(
    fields.filter((field) => patch[field] !== undefined).map((field) => [field, patch[field]]),
  );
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
