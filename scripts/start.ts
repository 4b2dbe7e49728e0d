import { startServer } from "../local-server/server";
import { freshBuild } from "./build";

const folder = await freshBuild();
const port = process.env.PORT;
const { url } = port
  ? await startServer(folder, Number(port))
  : // Always the same address, because the browser keeps the user's data by it.
    await startServer(folder, 4170).catch(() => startServer(folder));
console.log(`Kvelo: ${url}`);
