interface RouteValues {
  url?: string;
  query?: Record<string, string | undefined>;
  params?: Record<string, string | undefined>;
}

/** Whether a map shows the whole community catalogue instead of one list. */
export function isCommunityCatalogRoute({ url = "", query, params }: RouteValues): boolean {
  const [address = ""] = url.split("#", 1);
  const inAddress = new URLSearchParams(address.split("?").slice(1).join("?"));
  return [
    query?.communityCatalog,
    params?.communityCatalog,
    inAddress.get("communityCatalog"),
  ].some((value) => value === "1" || value === "true");
}
