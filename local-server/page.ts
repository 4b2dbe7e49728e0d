import { randomBytes } from "node:crypto";
import { readFile } from "node:fs/promises";
import type { ServerResponse } from "node:http";
import { join } from "node:path";

export interface Site {
  /** The folder of a production build. */
  root: string;
  /** Where map tiles are redirected to; the policy applies to the redirect's target. */
  tiles?: string;
}

/** Scripts and style elements run by this page's nonce only; Framework7 sets inline style attributes. */
function contentSecurityPolicy(nonce: string, tiles?: string): string {
  return [
    "default-src 'self'",
    `script-src 'nonce-${nonce}' 'strict-dynamic'`,
    `style-src-elem 'self' 'nonce-${nonce}'`,
    "style-src-attr 'unsafe-inline'",
    `img-src 'self' data: blob:${tiles ? ` ${new URL(tiles).origin}` : ""}`,
    "font-src 'self' data:",
    "connect-src 'self'",
    "worker-src 'self'",
    "manifest-src 'self'",
    "object-src 'none'",
    "base-uri 'none'",
    "frame-ancestors 'none'",
  ].join("; ");
}

/** The one page of the app, with a nonce of its own for each load. */
export async function sendPage({ root, tiles }: Site, response: ServerResponse): Promise<void> {
  const nonce = randomBytes(16).toString("base64");
  const page = await readFile(join(root, "index.html"), "utf8");
  response.writeHead(200, {
    "Content-Type": "text/html; charset=utf-8",
    "Cache-Control": "no-store",
    "Content-Security-Policy": contentSecurityPolicy(nonce, tiles),
    "X-Content-Type-Options": "nosniff",
  });
  response.end(page.replaceAll("ZELVIO_CSP_NONCE", nonce));
}
