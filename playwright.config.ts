import { existsSync } from "node:fs";
import { defineConfig } from "@playwright/test";

const candidates = ["/usr/bin/chromium", "/usr/bin/chromium-browser", "/usr/bin/google-chrome"];

// The household's "today 17:00" is Czech time, whatever clock this machine has.
process.env.TZ = "Europe/Prague";

export default defineConfig({
  testDir: "tests",
  testMatch: "**/*.spec.ts",
  globalSetup: "./tests/server.setup.ts",
  fullyParallel: true,
  workers: process.env.CI ? 4 : 3,
  forbidOnly: Boolean(process.env.CI),
  reporter: "line",
  use: {
    launchOptions: {
      executablePath: process.env.ZELVIO_BROWSER ?? candidates.find((path) => existsSync(path)),
    },
    locale: "cs-CZ",
    timezoneId: "Europe/Prague",
    serviceWorkers: "block",
  },
});
