function takePrefetchedDiscovery(url: string): Promise<Response | null> | null {
  const prefetched = window.__zelvioOidcDiscovery;
  if (prefetched?.url !== url) return null;
  window.__zelvioOidcDiscovery = undefined;
  return prefetched.response;
}

/** Like `fetch`, but takes over the discovery request that the page script has started. */
export async function discoveryFetch(url: string, options: RequestInit = {}): Promise<Response> {
  const prefetched = takePrefetchedDiscovery(url);
  const response = prefetched && (await unlessAborted(prefetched, options.signal));
  return response?.status === 200 ? response : fetch(url, options);
}

function unlessAborted<T>(promise: Promise<T>, signal?: AbortSignal | null): Promise<T> {
  return new Promise((resolve, reject) => {
    const abort = () => reject(new DOMException("The operation was aborted.", "AbortError"));
    if (signal?.aborted) return abort();
    signal?.addEventListener("abort", abort, { once: true });
    promise.then(resolve, reject).finally(() => signal?.removeEventListener("abort", abort));
  });
}
