import { isRecord } from "./isRecord";

/** A JSON object in localStorage that may be lost: unreadable counts as empty, writes may fail. */
export function storedRecord<Value>(key: string, isValue: (value: unknown) => value is Value) {
  return {
    read(): Record<string, Value> {
      try {
        const stored: unknown = JSON.parse(localStorage.getItem(key) ?? "{}");
        const entries = isRecord(stored) ? Object.entries(stored) : [];
        return Object.fromEntries(
          entries.filter((entry): entry is [string, Value] => isValue(entry[1])),
        );
      } catch {
        return {};
      }
    },
    write(record: Record<string, Value>): void {
      try {
        localStorage.setItem(key, JSON.stringify(record));
      } catch {
        // The storage is full or blocked.
      }
    },
  };
}
