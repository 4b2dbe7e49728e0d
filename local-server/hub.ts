import { randomUUID } from "node:crypto";
import type { IncomingMessage } from "node:http";
import type { Duplex } from "node:stream";
import { type WebSocket, WebSocketServer } from "ws";
import type { Backend } from "./backend.ts";

export const hubPath = "/hubs/list";

/** Ends each message of SignalR's JSON protocol. */
const separator = "\u001e";
const messageType = { invocation: 1, ping: 6, close: 7 };
/** The client drops a connection that has been silent for 30 s. */
const pingIntervalMs = 15_000;

/** The realtime hub: SignalR over WebSockets. It only sends; clients have no methods to call. */
export function createHub(backend: Backend) {
  const server = new WebSocketServer({ noServer: true, maxPayload: 64 * 1024 });
  /** The user of each connection that has finished its handshake. */
  const listening = new Map<WebSocket, string>();

  function serve(socket: WebSocket, userId: string): void {
    const send = (message: object) => socket.send(JSON.stringify(message) + separator);

    function receive(message: { protocol?: unknown; type?: unknown }): void {
      if (listening.has(socket)) {
        if (message.type === messageType.close) socket.close();
        return;
      }
      if (message.protocol !== "json") throw new Error("Unsupported protocol");
      send({});
      listening.set(socket, userId);
      const ping = setInterval(() => send({ type: messageType.ping }), pingIntervalMs);
      const unsubscribe = backend.subscribe(userId, (target, payload) =>
        send({ type: messageType.invocation, target, arguments: [payload] }),
      );
      socket.once("close", () => {
        clearInterval(ping);
        unsubscribe();
        listening.delete(socket);
      });
    }

    socket.on("error", () => socket.terminate());
    socket.on("message", (data) => {
      try {
        for (const frame of String(data).split(separator)) if (frame) receive(JSON.parse(frame));
      } catch {
        socket.close(1007, "Malformed message");
      }
    });
  }

  return {
    /** The reply to the request that a client sends before it opens its socket. */
    negotiation() {
      const id = randomUUID();
      const availableTransports = [{ transport: "WebSockets", transferFormats: ["Text"] }];
      return { negotiateVersion: 1, connectionId: id, connectionToken: id, availableTransports };
    },
    accept(request: IncomingMessage, socket: Duplex, head: Buffer, userId: string): void {
      server.handleUpgrade(request, socket, head, (webSocket) => serve(webSocket, userId));
    },
    connectedUserIds: () => [...listening.values()],
    dropConnections(): void {
      for (const socket of server.clients) socket.terminate();
    },
  };
}
