/** CSV with a byte order mark, so that spreadsheets read it as UTF-8. */
export function csvText(rows: readonly (readonly (string | number)[])[]): string {
  return `\uFEFF${rows.map((fields) => fields.map(csvField).join(",")).join("\r\n")}`;
}

function csvField(value: string | number): string {
  if (typeof value === "number") return String(value);
  // Prevents formula injection: anybody in a shared list can name an item. Czech spreadsheets split at
  // semicolons, so a cell may also start inside of a field.
  const text = value
    .replace(/^(?=\s*[=+\-@]|[\t\r])/, "'")
    .replaceAll(/[;\t\r\n](?=["\s]*[=+\-@])/g, "$&'");
  return /[",\n\r]/.test(text) ? `"${text.replaceAll('"', '""')}"` : text;
}

/** "kosik-Tydenni-nakup-2026-12-26.csv" */
export function csvFileName(kind: "kosik" | "recept", name: string, day: string): string {
  const slug = name
    .normalize("NFD")
    .replaceAll(/[\u0300-\u036F]/g, "")
    .replaceAll(/[^A-Za-z0-9]+/g, "-")
    .replaceAll(/^-|-$/g, "")
    .slice(0, 40);
  return `${kind}-${slug || "export"}-${day}.csv`;
}
