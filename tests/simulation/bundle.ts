import { fileURLToPath } from "node:url";
import { build } from "vite";

export type App = typeof import("./page");

/** What lies outside the simulation: the native shell, the identity server and the hub's transport. */
const mocks: Record<string, string> = {
  "@capacitor/core": "export const Capacitor = { isNativePlatform: () => false };",
  "@capacitor/preferences": "export const Preferences = {};",
  "@capacitor/app": "",
  "@capacitor/network": "",
  "./sessionKeeper": "export const renewSession = async () => {};",
  "../../native/saveFile": "export const saveFile = async () => true;",
  "@microsoft/signalr": "export const { HubConnectionBuilder } = signalR, LogLevel = {};",
};

/** Bundles the app once. The result loads it with module state of its own, over the given globals. */
export async function bundleApp(): Promise<(globals: Record<string, unknown>) => App> {
  const entry = fileURLToPath(new URL("page.ts", import.meta.url));
  const result = await build({
    configFile: false,
    logLevel: "error",
    define: { "process.env.NODE_ENV": '"production"', "import.meta.env.DEV": "false" },
    plugins: [
      {
        name: "mocks",
        enforce: "pre",
        resolveId: (id) => (id in mocks ? `\0${id}` : null),
        load: (id) => (id.startsWith("\0") ? mocks[id.slice(1)] : null),
      },
    ],
    build: { write: false, minify: false, lib: { entry, name: "app", formats: ["iife"] } },
  });
  const code = Array.isArray(result) ? result[0]?.output[0].code : "";
  let load: ((...values: unknown[]) => App) | undefined;
  return (globals) => {
    load ??= new Function(...Object.keys(globals), `${code}\nreturn app;`) as () => App;
    return load(...Object.values(globals));
  };
}
