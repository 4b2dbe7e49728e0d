import { defineConfig } from "@playwright/test";
import { findBrowser } from "./scripts/browser";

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
      executablePath: findBrowser(),
    },
    locale: "cs-CZ",
    timezoneId: "Europe/Prague",
    serviceWorkers: "block",
  },
});
