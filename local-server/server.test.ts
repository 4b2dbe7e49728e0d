// @vitest-environment node
import { mkdir, mkdtemp, rm, writeFile } from "node:fs/promises";
import { request } from "node:http";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, beforeAll, expect, it } from "vitest";
import { startServer } from "./server";

let folder: string;
let url: string;
let close: () => Promise<void>;

beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), "zelvio-"));
  await mkdir(join(folder, "dist", "assets"), { recursive: true });
  await writeFile(join(folder, "secret.txt"), "secret");
  await writeFile(join(folder, "dist", "index.html"), '<script nonce="ZELVIO_CSP_NONCE"></script>');
  await writeFile(join(folder, "dist", "assets", "app-a1b2.js"), "start();");
  await writeFile(join(folder, "dist", "sw.js"), "listen();");
  ({ origin: url, close } = await startServer({ root: join(folder, "dist") }));
});

afterAll(async () => {
  await close();
  await rm(folder, { recursive: true });
});

it.each([
  ["/assets/app-a1b2.js", 200, "public, max-age=31536000, immutable"],
  ["/sw.js", 200, "no-cache"],
  ["/list/l-vikend", 200, "no-store"],
  ["/assets/gone.js", 404, null],
  ["/%", 400, null],
])("answers %s with %i", async (path, status, caching) => {
  const response = await fetch(url + path);
  expect([response.status, response.headers.get("cache-control")]).toEqual([status, caching]);
});

it("allows only what carries the nonce of this load", async () => {
  const load = async () => {
    const response = await fetch(url);
    const nonce = /nonce="([^"]+)"/.exec(await response.text())?.[1];
    expect(response.headers.get("content-security-policy")).toContain(
      `script-src 'nonce-${nonce}'`,
    );
    return nonce;
  };
  expect(await load()).not.toBe(await load());
});

// fetch would tidy the path up and set the host itself.
it.each([
  ["a path out of its folder", { path: "/assets/..%2f..%2fsecret.txt" }, 404],
  ["a foreign host name that leads here", { headers: { host: "example.com:4170" } }, 421],
])("refuses %s", async (_, options, expected) => {
  const status = await new Promise((resolve) => {
    request(url, options, (response) => {
      resolve(response.statusCode);
      response.resume();
    }).end();
  });
  expect(status).toBe(expected);
});
