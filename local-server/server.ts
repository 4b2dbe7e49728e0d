import { createServer, type Server } from "node:http";
import type { AddressInfo } from "node:net";
import { answerApi } from "./api.ts";
import { answerFile } from "./files.ts";

/** Serves a production build on loopback, with the servers it talks to. Port 0 takes a free one. */
export async function startServer(
  root: string,
  port = 0,
): Promise<{ url: string; server: Server }> {
  const server = createServer((request, response) => {
    const address = request.url ?? "/";
    const answering = address.startsWith("/api/")
      ? answerApi(address.slice("/api".length), request, response)
      : answerFile(root, request, response);
    answering.catch((error: unknown) => {
      if (!(error instanceof URIError)) console.error("[local-server]", error);
      response.writeHead(error instanceof URIError ? 400 : 500).end();
    });
  });
  await new Promise<void>((resolve, reject) => {
    server.once("error", reject);
    server.listen(port, "127.0.0.1", resolve);
  });
  return { url: `http://127.0.0.1:${(server.address() as AddressInfo).port}`, server };
}
