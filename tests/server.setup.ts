import { startServer } from "../local-server/server";
import { freshBuild } from "../scripts/build";

/**
 * Serves the production build for the whole run, on a free port, so that checkouts don't meet, and
 * on another the shell around the tests' own small pages.
 */
export default async function startTestServer() {
  const [appFolder, rigFolder] = await Promise.all([freshBuild(), freshBuild("rig")]);
  const app = await startServer(appFolder);
  const rig = await startServer(rigFolder);
  process.env.ZELVIO_URL = app.url;
  process.env.ZELVIO_RIG_URL = rig.url;
  return () => {
    app.server.close();
    rig.server.close();
  };
}
