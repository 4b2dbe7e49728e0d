import type { Server } from "node:http";
import type { Plugin } from "vite";

type DevServer = typeof import("../local-server/devServer.ts");

/** Files that Vite must not serve: its own defaults, and our databases. */
const secretFiles = [
  ".env",
  ".env.*",
  "*.{crt,pem,key,p12,pfx,cer,der}",
  ".npmrc",
  ".yarnrc.yml",
  "**/.git/**",
  "*.sqlite*",
];

/** Gives `npm run dev` the local server, and a first visit the sample household with its session. */
export function localServer(): Plugin {
  let services: Promise<ReturnType<DevServer["mountDevServices"]>> | undefined;
  return {
    name: "local-server",
    apply: "serve",
    config: () => ({ server: { fs: { deny: secretFiles } } }),
    configureServer({ httpServer, middlewares, ssrLoadModule }) {
      // The origin is only known once the server listens. Unit tests run Vite without one.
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
