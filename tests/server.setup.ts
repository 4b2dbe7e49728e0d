import { startServer } from "../local-server/server";

/** Serves the production build for the whole run, on a free port, so that checkouts don't meet. */
export default async function startTestServer() {
  const { url, server } = await startServer(process.env.ZELVIO_OUT ?? "dist");
  process.env.ZELVIO_URL = url;
  return () => new Promise((resolve) => server.close(resolve));
}
