import { deepFreeze } from "../utils/deepFreeze";

const texts = new WeakMap<object, string>();

/** From the tree down to the rows of a record; a row is quickest written anew as a whole. */
const rowDepth = 4;

/**
 * What `JSON.stringify` means, written anew only for records that are new since the last call. A
 * record changed in place would keep its old text: change a copy.
 */
export function jsonText(value: object): string {
  if (import.meta.env.DEV) deepFreeze(value);
  return recordText(value, rowDepth);
}

function recordText(record: object, depth: number): string {
  const known = texts.get(record);
  if (known !== undefined) return known;
  const text = depth === 0 ? (narrowText(record) ?? "null") : joinParts(record, depth - 1);
  texts.set(record, text);
  return text;
}

// Texts put together with "+" are copied only once, when the whole is stored. "join" copies at every level.
function joinParts(record: object, depth: number): string {
  let text = "";
  if (Array.isArray(record)) {
    for (const part of record) text += (text && ",") + (partText(part, depth) ?? "null");
    return `[${text}]`;
  }
  for (const [key, part] of Object.entries(record)) {
    const value = partText(part, depth);
    if (value !== undefined) text += `${text && ","}${narrowText(key)}:${value}`;
  }
  return `{${text}}`;
}

function partText(part: unknown, depth: number): string | undefined {
  const isPlain = typeof part !== "object" || part === null || "toJSON" in part;
  return isPlain ? narrowText(part) : recordText(part, depth);
}

/**
 * With characters up to "ÿ" alone. Of such a text a browser stores twice as much, in half the time,
 * and a Czech tree hardly grows by it.
 */
function narrowText(value: unknown): string | undefined {
  const text: string | undefined = JSON.stringify(value);
  return text?.replace(
    /[^\0-ÿ]/g,
    (char) => `\\u${char.charCodeAt(0).toString(16).padStart(4, "0")}`,
  );
}
