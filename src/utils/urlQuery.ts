/** The query parameters of a full or relative URL. */
export function urlQuery(url = ""): Record<string, string | undefined> {
  const [, query] = /\?([^#]*)/.exec(url) ?? [];
  return Object.fromEntries(new URLSearchParams(query));
}
