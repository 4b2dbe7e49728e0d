import { deepFreeze } from "../utils/deepFreeze";

const texts = new WeakMap<object, string>();

/** Levels cached above a single row; a row is fastest stringified whole. */
const rowDepth = 4;

/**
 * `JSON.stringify`, memoised per object, so only changed branches are serialised again. A mutated
 * object would keep its stale JSON: update immutably.
 */
export function jsonText(value: object): string {
  if (import.meta.env.DEV) deepFreeze(value);
  return recordText(value, rowDepth);
}

function recordText(record: object, depth: number): string {
  const known = texts.get(record);
  if (known !== undefined) return known;
  const text = depth === 0 ? (latin1Json(record) ?? "null") : joinParts(record, depth - 1);
  texts.set(record, text);
  return text;
}

// "+" builds a rope that is flattened once, on storing; `join` would copy at every level.
function joinParts(record: object, depth: number): string {
  let text = "";
  if (Array.isArray(record)) {
    for (const part of record) text += (text && ",") + (partText(part, depth) ?? "null");
    return `[${text}]`;
  }
  for (const [key, part] of Object.entries(record)) {
    const value = partText(part, depth);
    if (value !== undefined) text += `${text && ","}${latin1Json(key)}:${value}`;
  }
  return `{${text}}`;
}

function partText(part: unknown, depth: number): string | undefined {
  const isPlain = typeof part !== "object" || part === null || "toJSON" in part;
  return isPlain ? latin1Json(part) : recordText(part, depth);
}

/** Escapes non-Latin-1 characters, so localStorage uses one byte per character instead of two. */
function latin1Json(value: unknown): string | undefined {
  const text: string | undefined = JSON.stringify(value);
  return text?.replace(
    /[^\0-ÿ]/g,
    (char) => `\\u${char.charCodeAt(0).toString(16).padStart(4, "0")}`,
  );
}
