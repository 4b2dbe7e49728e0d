import { readFile, stat } from "node:fs/promises";
import type { IncomingMessage, OutgoingHttpHeaders, ServerResponse } from "node:http";
import { extname, join, normalize, sep } from "node:path";
import { promisify } from "node:util";
import { gzip } from "node:zlib";
import { type Site, sendPage } from "./page.ts";

const compress = promisify(gzip);

const contentTypes: Record<string, string> = {
  ".css": "text/css; charset=utf-8",
  ".js": "text/javascript; charset=utf-8",
  ".json": "application/json; charset=utf-8",
  ".png": "image/png",
  ".svg": "image/svg+xml",
  ".webmanifest": "application/manifest+json; charset=utf-8",
  ".woff2": "font/woff2",
};

const alreadyCompressed = new Set([".png", ".woff2"]);

/** Compressed files by path and version, so that many page loads compress each of them once. */
const compressed = new Map<string, Promise<Buffer>>();

/** Answers with a file of the build; every path that names no file is one of the app's pages. */
export async function answerFile(
  site: Site,
  request: IncomingMessage,
  response: ServerResponse,
): Promise<void> {
  if (request.method !== "GET" && request.method !== "HEAD") {
    response.writeHead(405, { Allow: "GET, HEAD" }).end();
    return;
  }
  const path = decodeURIComponent(new URL(`http://localhost${request.url}`).pathname);
  if (path === "/index.html") return sendPage(site, response);

  const { root } = site;
  const file = normalize(join(root, path));
  const inRoot = file.startsWith(normalize(root) + sep);
  const found = inRoot ? await stat(file).catch(() => null) : null;
  if (!found?.isFile()) {
    if (!extname(path)) return sendPage(site, response);
    response.writeHead(404).end();
    return;
  }

  const version = `"${found.size}-${found.mtimeMs}"`;
  const headers: OutgoingHttpHeaders = {
    "Content-Type": contentTypes[extname(file)] ?? "application/octet-stream",
    // Built files carry a hash in their name; everything else may change with a deployment.
    "Cache-Control": path.startsWith("/assets/")
      ? "public, max-age=31536000, immutable"
      : "no-cache",
    ETag: version,
    "X-Content-Type-Options": "nosniff",
    Vary: "Accept-Encoding",
  };
  if (request.headers["if-none-match"] === version) {
    response.writeHead(304, headers).end();
    return;
  }
  if (alreadyCompressed.has(extname(file)) || !acceptsGzip(request)) {
    response.writeHead(200, headers).end(await readFile(file));
    return;
  }
  const key = `${file} ${version}`;
  const body = compressed.get(key) ?? readFile(file).then((text) => compress(text));
  compressed.set(key, body);
  response.writeHead(200, { ...headers, "Content-Encoding": "gzip" }).end(await body);
}

function acceptsGzip(request: IncomingMessage): boolean {
  return String(request.headers["accept-encoding"]).includes("gzip");
}
