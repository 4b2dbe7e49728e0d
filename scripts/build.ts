import { readdirSync, statSync } from "node:fs";
import { join } from "node:path";

const outDir = process.env.ZELVIO_OUT ?? "dist";
const sources = ["src", "build", "public", "index.html", "vite.config.ts", "package-lock.json"];

/** The folder of a production build that is as new as its sources. */
export async function freshBuild(): Promise<string> {
  const builtAt = lastChange(join(outDir, "index.html"));
  if (sources.some((source) => lastChange(source) >= builtAt)) {
    const { build } = await import("vite");
    await build({ logLevel: "warn" });
  }
  return outDir;
}

function lastChange(path: string): number {
  const entry = statSync(path, { throwIfNoEntry: false });
  if (!entry) return 0;
  const inside = entry.isDirectory()
    ? readdirSync(path).map((name) => lastChange(join(path, name)))
    : [];
  return Math.max(entry.mtimeMs, ...inside);
}
