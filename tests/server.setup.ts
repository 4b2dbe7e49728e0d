import { execFileSync } from "node:child_process";
import { startServer } from "../local-server/server";

/**
 * Serves the production build for the whole run, on a free port, so that checkouts don't meet, and
 * on another the shell around the tests' own small pages.
 */
export default async function startTestServer() {
  execFileSync("npx", ["vite", "build", "--mode", "rig", "--logLevel", "error"], {
    env: { ...process.env, NODE_ENV: "production" },
    stdio: "inherit",
  });
  const app = await startServer(process.env.ZELVIO_OUT ?? "dist");
  const rig = await startServer("dist-rig");
  process.env.ZELVIO_URL = app.url;
  process.env.ZELVIO_RIG_URL = rig.url;
  return () => {
    app.server.close();
    rig.server.close();
  };
}
