/** What stands between "?" and "#" in an address. */
export function urlQuery(url = ""): Record<string, string | undefined> {
  const [, query] = /\?([^#]*)/.exec(url) ?? [];
  return Object.fromEntries(new URLSearchParams(query));
}
