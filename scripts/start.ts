import { startServer } from "../local-server/server";
import { freshBuild } from "./build";

const { url } = await startServer(await freshBuild(), Number(process.env.PORT ?? 4170));
console.log(`Kvelo: ${url}`);
