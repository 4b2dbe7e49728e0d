import { type ChildProcess, spawn } from "node:child_process";
import { once } from "node:events";
import { availableParallelism } from "node:os";
import { installBrowser } from "./browser";
import { freshBuild } from "./build";

const running = new Set<ChildProcess>();
const env = { ...process.env, [process.stdout.isTTY ? "FORCE_COLOR" : "NO_COLOR"]: "1" };

/** Playwright's own percentage counts the cores of the machine, also where only some may be used. */
const browserWorkers = Math.max(1, Math.floor(availableParallelism() / 2));

/** Runs an installed tool and returns its output; with `live` it writes to the terminal instead. */
async function tool(command: string, live = false): Promise<string> {
  const [name, ...words] = command.split(" ");
  const child = spawn(`node_modules/.bin/${name}`, words, {
    env,
    stdio: live ? "inherit" : "pipe",
  });
  running.add(child);
  let output = "";
  for (const stream of [child.stdout, child.stderr]) {
    stream?.setEncoding("utf8").on("data", (text: string) => {
      output += text;
    });
  }
  const [code] = await once(child, "close");
  running.delete(child);
  if (code !== 0) throw new Error(output);
  return output;
}

async function step(name: string, work: () => Promise<unknown>): Promise<void> {
  const startedAt = performance.now();
  const report = (mark: string, output: unknown) => {
    const seconds = ((performance.now() - startedAt) / 1000).toFixed(1);
    console.log(`\n${mark} ${name} (${seconds} s)`);
    if (output) console.log(String(output).trim());
  };
  try {
    report("✓", await work());
  } catch (error) {
    report("✗", error instanceof Error ? error.message : error);
    throw new Error(`${name} failed.`);
  }
}

try {
  // These run in parallel. The browser tests need the whole machine, so they come after.
  await Promise.all([
    step("Browser", installBrowser),
    step("Lint", () => tool("biome ci .")),
    step("Types", () => tool("tsc --noEmit")),
    step("Unused code", () => tool("knip")),
    step("Unit tests", () => tool("vitest run")),
    step("Build", async () => {
      await freshBuild();
    }),
  ]);
  await step("Browser tests", () =>
    tool(`playwright test --forbid-only --workers=${browserWorkers}`, true),
  );
} catch (error) {
  for (const child of running) child.kill();
  console.error(`\n${error instanceof Error ? error.message : error}`);
  process.exit(1);
}
