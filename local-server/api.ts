import type { IncomingMessage, ServerResponse } from "node:http";
import { json } from "node:stream/consumers";
import { setTimeout as delay } from "node:timers/promises";
import { isRecord } from "../src/utils/isRecord.ts";
import { aiAssist } from "./aiAssist.ts";
import { shoppingLists } from "./shoppingLists.ts";

/** What one operation answers to the fields of its request; nothing for an empty reply. */
export type Operations = Record<string, (model: Record<string, unknown>) => unknown>;

const areas: Record<string, Operations> = {
  "ai-assist": aiAssist,
  devices: { RegisterDeviceToken: () => undefined },
  "shopping-lists": shoppingLists,
};

/**
 * Answers "/area/Operation" in place of the deployment's API server. A page that wants to see the
 * server's bad days asks for them: document.cookie = "server=fail", "server=slow" or "server=silent".
 */
export async function answerApi(
  path: string,
  request: IncomingMessage,
  response: ServerResponse,
): Promise<void> {
  const send = (status: number, reply?: unknown) =>
    response
      .writeHead(status, { "Content-Type": "application/json", "Cache-Control": "no-store" })
      .end(JSON.stringify(reply));

  const mood = /\bserver=(\w+)/.exec(request.headers.cookie ?? "")?.[1];
  if (mood === "silent") return;
  if (mood === "slow") await delay(3000);
  if (mood === "fail") return void send(500, { message: "Server má dnes špatný den." });

  const [, area = "", name = ""] = path.split("/");
  const operation = areas[area]?.[name];
  if (!operation || request.method !== "POST") return void send(404);
  const { authorization, "x-preview-token": previewToken } = request.headers;
  if (!authorization?.startsWith("Bearer ") && !previewToken) return void send(401);
  const body = (await json(request)) as Record<string, unknown>;
  const reply = operation(isRecord(body.model) ? body.model : body);
  send(reply === undefined ? 204 : 200, reply);
}
