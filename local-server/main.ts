import { startServer } from "./server";

const { url } = await startServer("dist", Number(process.env.PORT ?? 4170));
console.log(`Kvelo: ${url}`);
