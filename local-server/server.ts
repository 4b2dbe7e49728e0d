import { randomBytes } from "node:crypto";
import { createReadStream } from "node:fs";
import { readFile, stat } from "node:fs/promises";
import { createServer, type Server, type ServerResponse } from "node:http";
import type { AddressInfo } from "node:net";
import { extname, join, normalize, sep } from "node:path";
import { answerApi } from "./api.ts";

const contentTypes: Record<string, string> = {
  ".css": "text/css; charset=utf-8",
  ".html": "text/html; charset=utf-8",
  ".js": "text/javascript; charset=utf-8",
  ".json": "application/json; charset=utf-8",
  ".png": "image/png",
  ".svg": "image/svg+xml",
  ".webmanifest": "application/manifest+json; charset=utf-8",
  ".woff2": "font/woff2",
};

/** Scripts and style elements run by this page's nonce only; the kit sets inline style attributes. */
function contentSecurityPolicy(nonce: string): string {
  return [
    "default-src 'self'",
    `script-src 'nonce-${nonce}' 'strict-dynamic'`,
    `style-src-elem 'self' 'nonce-${nonce}'`,
    "style-src-attr 'unsafe-inline'",
    "img-src 'self' data: blob:",
    "font-src 'self' data:",
    "connect-src 'self'",
    "worker-src 'self'",
    "manifest-src 'self'",
    "object-src 'none'",
    "base-uri 'none'",
    "frame-ancestors 'none'",
  ].join("; ");
}

async function sendPage(root: string, response: ServerResponse): Promise<void> {
  const nonce = randomBytes(16).toString("base64");
  const page = await readFile(join(root, "index.html"), "utf8");
  response.writeHead(200, {
    "Content-Type": contentTypes[".html"],
    "Cache-Control": "no-store",
    "Content-Security-Policy": contentSecurityPolicy(nonce),
  });
  response.end(page.replaceAll("ZELVIO_CSP_NONCE", nonce));
}

async function sendFile(file: string, path: string, response: ServerResponse): Promise<void> {
  response.writeHead(200, {
    "Content-Type": contentTypes[extname(file)] ?? "application/octet-stream",
    // Built files carry a hash in their name; everything else may change with a deployment.
    "Cache-Control": path.startsWith("/assets/")
      ? "public, max-age=31536000, immutable"
      : "no-cache",
  });
  createReadStream(file).pipe(response);
}

async function answer(root: string, address: string, response: ServerResponse): Promise<void> {
  const path = decodeURIComponent(new URL(address, "http://localhost").pathname);
  const file = normalize(join(root, path));
  const inRoot = file.startsWith(normalize(root) + sep);
  if (path === "/index.html") return sendPage(root, response);
  const isFile = inRoot && (await stat(file).catch(() => null))?.isFile();
  if (isFile) return sendFile(file, path, response);
  if (extname(path)) {
    response.writeHead(404).end();
    return;
  }
  return sendPage(root, response);
}

/** Serves a production build on loopback. Port 0 takes a free one. */
export async function startServer(
  root: string,
  port = 0,
): Promise<{ url: string; server: Server }> {
  const server = createServer((request, response) => {
    const address = request.url ?? "/";
    const answering = address.startsWith("/api/")
      ? answerApi(address.slice("/api".length), request, response)
      : answer(root, address, response);
    answering.catch((error: unknown) => {
      console.error("[local-server]", error);
      response.writeHead(500).end();
    });
  });
  await new Promise<void>((resolve, reject) => {
    server.once("error", reject);
    server.listen(port, "127.0.0.1", resolve);
  });
  return { url: `http://127.0.0.1:${(server.address() as AddressInfo).port}`, server };
}
