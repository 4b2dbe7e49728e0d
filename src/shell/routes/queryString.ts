type QueryValue = string | number | null | undefined;

/**
 * Form encoding without empty values. Spaces become "%20", because the router doesn't decode "+".
 */
export function buildQueryString(values: Record<string, QueryValue>): string {
  const query = new URLSearchParams();
  for (const [key, value] of Object.entries(values)) {
    if (value != null && value !== "") query.append(key, String(value));
  }
  return query.toString().replaceAll("+", "%20");
}
