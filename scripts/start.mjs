import { execSync } from "node:child_process";
import { existsSync } from "node:fs";

const run = (command) => execSync(command, { stdio: "inherit" });

if (!existsSync("node_modules")) run("npm ci --no-fund --no-audit");
run("npx vite build --logLevel warn");
run("npx tsx local-server/main.ts");
