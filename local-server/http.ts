import type { IncomingMessage, ServerResponse } from "node:http";
import type { Reply } from "./backend.ts";
import { Refusal } from "./refusal.ts";

/** Answers a request, or passes it on. The same shape as Vite's middlewares. */
export type Middleware = (
  request: IncomingMessage,
  response: ServerResponse,
  next: () => void,
) => void;

/** Room for a list that is published with its photos. */
const bodyLimit = 16 * 1024 * 1024;

const bodies = new WeakMap<IncomingMessage, Promise<string>>();

/** The body as text; can be asked for more than once. */
export function readBody(request: IncomingMessage, limit = bodyLimit): Promise<string> {
  const body = bodies.get(request) ?? collect(request, limit);
  bodies.set(request, body);
  return body;
}

async function collect(request: IncomingMessage, limit: number): Promise<string> {
  const chunks: Buffer[] = [];
  let size = 0;
  try {
    // Read to the end, or the client would see a reset connection in place of the refusal.
    for await (const chunk of request) {
      size += chunk.length;
      if (size <= limit) chunks.push(chunk);
    }
  } catch {
    throw new Refusal(400, "Požadavek nedorazil celý.");
  }
  if (size > limit) throw new Refusal(413, "Požadavek je příliš velký.");
  return Buffer.concat(chunks).toString();
}

export async function readJson(request: IncomingMessage, limit?: number): Promise<unknown> {
  const body = await readBody(request, limit);
  try {
    return JSON.parse(body);
  } catch {
    throw new Refusal(400, "Požadavek není platný JSON.");
  }
}

export function sendJson(response: ServerResponse, { status, body }: Reply): void {
  response
    .writeHead(status, { "Content-Type": "application/json", "Cache-Control": "no-store" })
    .end(JSON.stringify(body));
}

export const pathOf = (request: IncomingMessage) => request.url?.split("?")[0] ?? "/";

export const queryOf = (request: IncomingMessage) =>
  new URLSearchParams(request.url?.slice(pathOf(request).length));
