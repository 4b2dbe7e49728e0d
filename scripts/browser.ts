import { execFile } from "node:child_process";
import { accessSync, constants } from "node:fs";
import { delimiter, join } from "node:path";
import { promisify } from "node:util";

const run = promisify(execFile);

const names = ["chromium", "chromium-browser", "google-chrome", "google-chrome-stable", "chrome"];

const usualPlaces = [
  "/Applications/Google Chrome.app/Contents/MacOS/Google Chrome",
  "/Applications/Chromium.app/Contents/MacOS/Chromium",
  "/opt/google/chrome/chrome",
  "/snap/bin/chromium",
];

/** An installed Chromium or Chrome; ZELVIO_BROWSER names another one. */
export function findBrowser(): string | undefined {
  const folders = (process.env.PATH ?? "").split(delimiter);
  const inPath = names.flatMap((name) => folders.map((folder) => join(folder, name)));
  return process.env.ZELVIO_BROWSER || [...inPath, ...usualPlaces].find(isProgram);
}

function isProgram(file: string): boolean {
  try {
    accessSync(file, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}

/** Returns a browser's path, installing Debian's Chromium if necessary and allowed. */
export async function installBrowser(): Promise<string> {
  const found = findBrowser();
  if (found) return found;
  if (process.getuid?.() === 0 && isProgram("/usr/bin/apt-get")) {
    const apt = (...words: string[]) =>
      run("apt-get", ["-qq", ...words], {
        env: { ...process.env, DEBIAN_FRONTEND: "noninteractive" },
      });
    await apt("update");
    await apt("install", "--no-install-recommends", "chromium", "fonts-noto-color-emoji");
    const installed = findBrowser();
    if (installed) return installed;
  }
  throw new Error(
    "The browser tests need Chromium or Google Chrome, and none was found.\n" +
      "Install one (on Debian: sudo apt-get install chromium), or name its program in ZELVIO_BROWSER.",
  );
}
