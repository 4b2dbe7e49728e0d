import { spawn } from "node:child_process";
import { once } from "node:events";
import { existsSync, readdirSync, readFileSync, statSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { SetupError } from "../local-server/setupError";

const sources = ["src", "build", "public", "index.html", "vite.config.ts", "package-lock.json"];

export const buildFolder = "dist";

/** Written last, and removed when a build begins, so that an interrupted one is never used. */
const recordFile = join(buildFolder, ".build.json");

/** The folder of the production build, rebuilt if a source is newer or a setting has changed. */
export async function freshBuild(): Promise<string> {
  const { buildSettings } = await import("../build/settings");
  const settings = JSON.stringify(buildSettings("production", "."));
  const last = existsSync(recordFile) ? JSON.parse(readFileSync(recordFile, "utf8")) : null;
  if (last?.settings === settings && sources.every((path) => lastChange(path) < last.startedAt)) {
    return buildFolder;
  }
  const startedAt = Date.now();
  // In a process of its own: playwright has set NODE_ENV to "test" in this one.
  const build = spawn("node_modules/.bin/vite", ["build", "--logLevel", "error"], {
    env: { ...process.env, NODE_ENV: "production" },
    stdio: "inherit",
  });
  const [code] = await once(build, "close");
  if (code !== 0) throw new SetupError("The build failed.");
  writeFileSync(recordFile, JSON.stringify({ startedAt, settings }));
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
