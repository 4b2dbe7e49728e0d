/** The fields of a record in which people write at length. The server gives them the same names. */
const noteFields = ["notes", "description"] as const;

type NoteField = (typeof noteFields)[number];

/** Without the differences that a server or an editor makes by itself. */
const noteOf = (fields: Partial<Record<NoteField, unknown>>, field: NoteField) =>
  String(fields[field] ?? "")
    .replaceAll("\r\n", "\n")
    .trim();

/** The notes that a change of the record replaces. */
export function replacedNotes(record: object, change: object) {
  const replaced = noteFields.filter(
    (field) => field in change && noteOf(change, field) !== noteOf(record, field),
  );
  if (!replaced.length) return undefined;
  return Object.fromEntries(replaced.map((field) => [field, noteOf(record, field)]));
}

/**
 * The change to store when somebody else has rewritten a note since it read as in `before`: both
 * texts stay. A note that `before` lacks is stored as it is.
 */
export function keepOthersNotes<Change extends object>(
  change: Change,
  before: object,
  stored: object,
): Change {
  const rewritten = noteFields.filter(
    (field) =>
      field in change && field in before && noteOf(before, field) !== noteOf(stored, field),
  );
  if (!rewritten.length) return change;
  const notes = rewritten.map((field) => {
    const texts = [noteOf(change, field), noteOf(before, field), noteOf(stored, field)] as const;
    return [field, bothTexts(...texts)];
  });
  return { ...change, ...Object.fromEntries(notes) };
}

/** The stored text, and below it the lines that were typed. */
function bothTexts(typed: string, before: string, stored: string): string {
  const known = new Set([before, stored].flatMap((text) => text.split("\n")));
  const added = typed.split("\n").filter((line) => !line.trim() || !known.has(line));
  return [stored, added.join("\n").trim()].filter(Boolean).join("\n");
}
