/** The fields of a record in which people write at length. The server gives them the same names. */
const noteFields = ["notes", "description"] as const;

type NoteField = (typeof noteFields)[number];

/** Without the differences that a server or an editor makes by itself. */
const noteOf = (fields: Partial<Record<NoteField, unknown>>, field: NoteField) =>
  String(fields[field] ?? "")
    .replaceAll("\r\n", "\n")
    .trim();

export const hasNotes = (change: object) => noteFields.some((field) => field in change);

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

/** The stored text without the lines that were deleted, and below it those that were typed. */
function bothTexts(typed: string, before: string, stored: string): string {
  const typedLines = typed.split("\n");
  const oldLines = before.split("\n");
  const storedLines = stored.split("\n");
  const join = (lines: string[], isWanted: (line: string) => boolean) =>
    lines
      .filter((line) => !line.trim() || isWanted(line))
      .join("\n")
      .trim();
  const kept = join(storedLines, (line) => typedLines.includes(line) || !oldLines.includes(line));
  const added = join(typedLines, (line) => !oldLines.includes(line) && !storedLines.includes(line));
  return [kept, added].filter(Boolean).join("\n");
}
