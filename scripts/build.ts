import { spawn } from "node:child_process";
import { once } from "node:events";
import { readdirSync, statSync } from "node:fs";
import { join } from "node:path";

const sources = ["src", "build", "public", "index.html", "vite.config.ts", "package-lock.json"];

type Mode = "production" | "rig";

export const buildFolder = (mode: Mode = "production") => (mode === "rig" ? "dist-rig" : "dist");

/**
 * The folder of a production build, made anew when a source is younger. The mode "rig" is the shell
 * around the browser tests' own small pages.
 */
export async function freshBuild(mode: Mode = "production"): Promise<string> {
  const folder = buildFolder(mode);
  const builtAt = lastChange(join(folder, "index.html"));
  const isOld = [...sources, ...(mode === "rig" ? ["tests/rig"] : [])].some(
    (source) => lastChange(source) >= builtAt,
  );
  if (isOld) {
    // In a process of its own: playwright has set NODE_ENV to "test" in this one.
    const build = spawn(
      "node_modules/.bin/vite",
      ["build", "--mode", mode, "--logLevel", "error"],
      {
        env: { ...process.env, NODE_ENV: "production" },
        stdio: "inherit",
      },
    );
    const [code] = await once(build, "close");
    if (code !== 0) throw new Error(`The build failed (${mode}).`);
  }
  return folder;
}

function lastChange(path: string): number {
  const entry = statSync(path, { throwIfNoEntry: false });
  if (!entry) return 0;
  const inside = entry.isDirectory()
    ? readdirSync(path).map((name) => lastChange(join(path, name)))
    : [];
  return Math.max(entry.mtimeMs, ...inside);
}
