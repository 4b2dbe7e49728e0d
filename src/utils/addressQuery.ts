/** What stands between "?" and "#" in an address. */
export function addressQuery(address = ""): Record<string, string | undefined> {
  const [, query] = /\?([^#]*)/.exec(address) ?? [];
  return Object.fromEntries(new URLSearchParams(query));
}
