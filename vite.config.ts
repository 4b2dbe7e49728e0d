import { fileURLToPath } from "node:url";
import react from "@vitejs/plugin-react";
import { defineConfig, type Plugin } from "vite";
import { pageScript } from "./build/pageScript.ts";

const at = (path: string) => fileURLToPath(new URL(path, import.meta.url));

/** Development starts from a household; a production build never runs this plugin. */
const startFromHousehold: Plugin = {
  name: "start-from-household",
  apply: "serve",
  transformIndexHtml: () => [
    { tag: "script", attrs: { type: "module", src: "/dev/start.ts" }, injectTo: "head" },
  ],
};

export default defineConfig(({ mode }) => ({
  plugins: [
    react(),
    pageScript(at("src/pageScript.ts")),
    startFromHousehold,
  ],
  // Mode "rig" builds the shell around small pages of the browser tests.
  resolve: { alias: { "@pages": at(mode === "rig" ? "tests/rig/pages" : "src/pages") } },
  // The server that delivers the page puts its own nonce in this place.
  html: { cspNonce: "ZELVIO_CSP_NONCE" },
  build: {
    target: "es2022",
    outDir: mode === "rig" ? "dist-rig" : (process.env.ZELVIO_OUT ?? "dist"),
  },
  server: { port: 5173 },
}));
