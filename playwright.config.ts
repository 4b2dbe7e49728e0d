import { defineConfig } from "@playwright/test";
import { findBrowser } from "./scripts/browser";

// The household's "today 17:00" is Czech time, whatever clock this machine has.
process.env.TZ = "Europe/Prague";

export default defineConfig({
  testDir: "tests",
  testMatch: "**/*.spec.ts",
  globalSetup: "./tests/server.setup.ts",
  fullyParallel: true,
  workers: 3,
  // A busy machine is slow, not wrong.
  timeout: 60_000,
  expect: { timeout: 15_000 },
  retries: 1,
  reporter: "list",
  use: {
    launchOptions: {
      executablePath: findBrowser(),
    },
    locale: "cs-CZ",
    timezoneId: "Europe/Prague",
    serviceWorkers: "block",
    trace: "on-first-retry",
  },
});
