import { spawn } from "node:child_process";
import { once } from "node:events";
import { readdirSync, statSync } from "node:fs";
import { join } from "node:path";

const sources = ["src", "build", "public", "index.html", "vite.config.ts", "package-lock.json"];

export const buildFolder = "dist";

/** The folder of the production build, rebuilt if any source is newer. */
export async function freshBuild(): Promise<string> {
  const builtAt = lastChange(join(buildFolder, "index.html"));
  if (sources.some((source) => lastChange(source) >= builtAt)) {
    // In a process of its own: playwright has set NODE_ENV to "test" in this one.
    const build = spawn("node_modules/.bin/vite", ["build", "--logLevel", "error"], {
      env: { ...process.env, NODE_ENV: "production" },
      stdio: "inherit",
    });
    const [code] = await once(build, "close");
    if (code !== 0) throw new Error("The build failed.");
  }
  return buildFolder;
}

function lastChange(path: string): number {
  const entry = statSync(path, { throwIfNoEntry: false });
  if (!entry) return 0;
  const inside = entry.isDirectory()
    ? readdirSync(path).map((name) => lastChange(join(path, name)))
    : [];
  return Math.max(entry.mtimeMs, ...inside);
}
