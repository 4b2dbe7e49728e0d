import { expect, it, vi } from "vitest";
import { discoveryFetch } from "./oidcDiscovery";

const url = "https://identity.example/.well-known/openid-configuration";
const prefetch = (response: Promise<Response | null>) => {
  window.__zelvioOidcDiscovery = { url, response };
};
const read = async (url: string) => (await discoveryFetch(url)).text();

it("uses a successful prefetch once, for its own URL", async () => {
  vi.stubGlobal("fetch", async () => new Response("fresh"));
  prefetch(Promise.resolve(new Response("early")));
  expect([await read(`${url}2`), await read(url), await read(url)]).toEqual([
    "fresh",
    "early",
    "fresh",
  ]);
  prefetch(Promise.resolve(new Response("down", { status: 503 })));
  expect(await read(url)).toBe("fresh");
});

it("can be aborted while the prefetch hangs", async () => {
  prefetch(new Promise(() => {}));
  const abort = new AbortController();
  const request = discoveryFetch(url, { signal: abort.signal });
  abort.abort();
  await expect(request).rejects.toMatchObject({ name: "AbortError" });
});
