type QueryValue = string | number | null | undefined;

/** Form encoding without empty values. Blanks become "%20": the router leaves a "+" as it is. */
export function buildQueryString(values: Record<string, QueryValue>): string {
  const query = new URLSearchParams();
  for (const [key, value] of Object.entries(values)) {
    if (value != null && value !== "") query.append(key, String(value));
  }
  return query.toString().replaceAll("+", "%20");
}
