import { isRecord } from "./isRecord";

/* Readers for fields from outside, which may be missing or of another type. */

export const textOf = (value: unknown) => (typeof value === "string" ? value.trim() : "");

export const recordsOf = (value: unknown) => (Array.isArray(value) ? value.filter(isRecord) : []);
