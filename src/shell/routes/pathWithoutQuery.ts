/** A path without its query and hash. */
export function pathWithoutQuery(path: string): string {
  return path.split(/[?#]/, 1)[0] ?? "";
}
