import { defineConfig, mergeConfig } from "vitest/config";
import viteConfig from "./vite.config";

export default mergeConfig(
  viteConfig,
  defineConfig({
    test: {
      environment: "happy-dom",
      include: ["src/**/*.test.{ts,tsx}", "local-server/**/*.test.ts"],
      restoreMocks: true,
      unstubGlobals: true,
    },
  }),
);
