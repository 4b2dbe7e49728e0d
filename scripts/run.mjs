/** Runs scripts/NAME.ts, after installing the packages when they are missing or out of date. */
import { execFileSync } from "node:child_process";
import { existsSync, readFileSync } from "node:fs";

const packagesOf = (lockFile) => JSON.parse(readFileSync(lockFile, "utf8")).packages;

function packagesAreCurrent() {
  // npm keeps its own record of what it has installed.
  const record = "node_modules/.package-lock.json";
  if (!existsSync(record)) return false;
  const installed = packagesOf(record);
  return Object.entries(packagesOf("package-lock.json")).every(
    ([path, { version, optional }]) => !path || optional || installed[path]?.version === version,
  );
}

if (!packagesAreCurrent()) {
  console.log("Installing packages… The first start takes a minute or two.");
  execFileSync("npm", ["ci", "--no-audit", "--no-fund", "--loglevel=error"], { stdio: "inherit" });
}

const name = process.argv.splice(2, 1)[0];
const { register } = await import("tsx/esm/api");
register();
await import(`./${name}.ts`);
