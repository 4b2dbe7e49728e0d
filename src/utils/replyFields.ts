import { isRecord } from "./isRecord";

/* Readers for untrusted fields, which may be missing or of the wrong type. */

export const cleanText = (value: unknown) => (typeof value === "string" ? value.trim() : "");

export const recordsOf = (value: unknown) => (Array.isArray(value) ? value.filter(isRecord) : []);

export function numberOf(value: unknown, fallback = Number.NaN): number {
  const number = typeof value === "string" ? Number.parseFloat(value) : value;
  return typeof number === "number" && Number.isFinite(number) ? number : fallback;
}
