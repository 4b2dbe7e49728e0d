import type { Server } from "node:http";
import type { Plugin } from "vite";

type DevServer = typeof import("../local-server/devServer.ts");

/** Gives `npm run dev` the local server, and a first visit the sample household with its session. */
export function localServer(): Plugin {
  let services: Promise<ReturnType<DevServer["mountDevServices"]>> | undefined;
  return {
    name: "local-server",
    apply: "serve",
    // Vite serves every file of the project. This adds the databases to those it refuses by default.
    config: () => ({
      server: { fs: { deny: [".env", ".env.*", "*.{crt,pem}", "**/.git/**", "*.sqlite*"] } },
    }),
    configureServer({ httpServer, middlewares, ssrLoadModule }) {
      // Only then is the address known. Unit tests run Vite without a server.
      httpServer?.once("listening", () => {
        services = ssrLoadModule("/local-server/devServer.ts").then((module) =>
          (module as DevServer).mountDevServices(httpServer as Server),
        );
      });
      middlewares.use((request, response, next) => {
        if (services) services.then(({ answer }) => answer(request, response, next), next);
        else next();
      });
    },
    async transformIndexHtml() {
      const session = JSON.stringify((await (await services)?.sampleSession()) ?? null);
      return [
        {
          tag: "script",
          attrs: { type: "application/json", id: "sample-session" },
          children: session,
        },
        { tag: "script", attrs: { type: "module", src: "/dev/start.ts" }, injectTo: "head" },
      ];
    },
  };
}
