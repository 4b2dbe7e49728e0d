import { once } from "node:events";
import { createServer, type IncomingMessage, type ServerResponse } from "node:http";
import { answerFile } from "./files.ts";
import type { Middleware } from "./http.ts";
import { mountServices, type ServiceOptions } from "./services.ts";

export interface ServerOptions extends ServiceOptions {
  /** The folder of a production build. */
  root: string;
  /** 0 takes a free one. */
  port?: number;
  /** Sees every request first. */
  intercept?: Middleware;
}

/** Serves a production build on loopback, together with the servers that it talks to. */
export async function startServer(options: ServerOptions) {
  const { port = 0, intercept = (_request, _response, next) => next() } = options;
  const server = createServer().listen(port, "127.0.0.1");
  await once(server, "listening");
  const services = mountServices(server, options);

  function sendFile(request: IncomingMessage, response: ServerResponse): void {
    answerFile(options, request, response).catch((error: unknown) => {
      if (!(error instanceof URIError)) console.error("[local-server]", error);
      response.writeHead(error instanceof URIError ? 400 : 500).end();
    });
  }
  server.on("request", (request, response) =>
    intercept(request, response, () =>
      services.answer(request, response, () => sendFile(request, response)),
    ),
  );

  async function close(): Promise<void> {
    services.hub.dropConnections();
    server.close().closeAllConnections();
    await once(server, "close");
  }
  return { ...services, close };
}
