import { fileURLToPath } from "node:url";
import react from "@vitejs/plugin-react";
import { defineConfig } from "vite";

const at = (path: string) => fileURLToPath(new URL(path, import.meta.url));

export default defineConfig({
  plugins: [react()],
  resolve: { alias: { "@pages": at("src/pages") } },
  // The server that delivers the page puts its own nonce in this place.
  html: { cspNonce: "ZELVIO_CSP_NONCE" },
  build: { target: "es2022", outDir: process.env.ZELVIO_OUT ?? "dist" },
  server: { port: 5173 },
});
