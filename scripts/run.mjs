/** Runs scripts/NAME.ts, after installing the packages when they are missing or out of date. */
import { execFileSync } from "node:child_process";
import { existsSync, readFileSync } from "node:fs";

const [major, minor] = process.versions.node.split(".").map(Number);
if (major < 20 || (major === 20 && minor < 19)) {
  console.error(`Zelvio needs Node 20.19 or newer, and this is ${process.version}.`);
  process.exit(1);
}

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
