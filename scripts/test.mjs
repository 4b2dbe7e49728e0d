import { execSync } from "node:child_process";
import { existsSync } from "node:fs";

const run = (command) => execSync(command, { stdio: "inherit" });

if (!existsSync("node_modules")) run("npm ci --no-fund --no-audit");
if (!process.env.ZELVIO_BROWSER && !existsSync("/usr/bin/chromium")) {
  run("apt-get update -qq && apt-get install -y -qq chromium");
}
run("npx biome ci .");
run("npx tsc --noEmit");
run("npx vitest run --passWithNoTests");
run("npx vite build --logLevel warn");
run("npx playwright test");
