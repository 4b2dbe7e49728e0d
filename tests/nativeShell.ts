import { readFileSync } from "node:fs";
import { createRequire } from "node:module";
import type { Page } from "@playwright/test";
import { phoneCalendars } from "./phoneCalendars";
import { phoneNotifications } from "./phoneNotifications";

const bridge = readFileSync(
  createRequire(import.meta.url)
    .resolve("@capacitor/android/package.json")
    .replace("package.json", "capacitor/src/main/assets/native-bridge.js"),
  "utf8",
);

type PluginMethod = (options: Record<string, unknown>) => unknown;

interface PluginCall {
  callbackId: string;
  pluginId: string;
  methodName: string;
  options: Record<string, unknown>;
}

declare global {
  interface Window {
    androidBridge: { postMessage(call: string): void; onmessage?(event: { data: string }): void };
    callPhone(call: string): Promise<{ success: boolean; data?: unknown; error?: unknown }>;
    emitFromPhone(plugin: string, event: string, data: unknown): boolean;
  }
}

export interface Phone {
  /** The contents of the Preferences plugin. */
  stored: Map<string, string>;
  /** Waits for a listener of the app: `emit("App", "appStateChange", { isActive: false })`. */
  emit(plugin: string, event: string, data?: unknown): Promise<void>;
}

/**
 * Makes the page believe that it runs in our Android app: the shell's real bridge, with plugins that
 * answer here. Call it before the app opens; `plugins` adds methods or replaces those below.
 */
export async function androidPhone(
  page: Page,
  plugins: Record<string, Record<string, PluginMethod>> = {},
): Promise<Phone> {
  const stored = new Map<string, string>();
  const answers: typeof plugins = {
    ...phoneNotifications().plugins,
    ...phoneCalendars().plugins,
    ...plugins,
    Preferences: {
      get: ({ key }) => ({ value: stored.get(String(key)) ?? null }),
      set: ({ key, value }) => void stored.set(String(key), String(value)),
      remove: ({ key }) => void stored.delete(String(key)),
      keys: () => ({ keys: [...stored.keys()] }),
      ...plugins.Preferences,
    },
    App: {
      getInfo: () => ({ id: "cz.example.kvelo", name: "Kvelo", build: "2350", version: "1.2350" }),
      getLaunchUrl: () => undefined,
      exitApp: () => undefined,
      ...plugins.App,
    },
    Network: {
      getStatus: () => ({ connected: true, connectionType: "wifi" }),
      ...plugins.Network,
    },
    AppUpdate: {
      isEnabled: () => ({ channel: "sideload", enabled: true }),
      fetchLatest: () => ({
        status: 200,
        data: { versionCode: 2350, versionName: "1.2350", apkUrl: "https://kvelo.example/app.apk" },
      }),
      ...plugins.AppUpdate,
    },
    CapacitorHttp: {
      get: () => ({ status: 200, data: "" }),
      ...plugins.CapacitorHttp,
    },
  };

  await page.exposeFunction("callPhone", async (text: string) => {
    const { pluginId, methodName, options }: PluginCall = JSON.parse(text);
    try {
      return { success: true, data: await answers[pluginId]?.[methodName]?.(options) };
    } catch (error) {
      return { success: false, error: { message: String(error) } };
    }
  });
  const headers = Object.entries(answers).map(([name, methods]) => ({
    name,
    methods: [
      ...Object.keys(methods).map((method) => ({ name: method, rtype: "promise" })),
      { name: "addListener" },
      { name: "removeListener" },
    ],
  }));
  await page.addInitScript({
    content: `(${connectPage})(); ${bridge}; Capacitor.PluginHeaders = ${JSON.stringify(headers)};`,
  });
  return {
    stored,
    async emit(plugin, event, data = {}) {
      await page.waitForFunction(([to, name, sent]) => window.emitFromPhone(to, name, sent), [
        plugin,
        event,
        data,
      ] as const);
    },
  };
}

/** Init script: the native side of the Capacitor bridge. */
function connectPage(): void {
  const listeners = new Map<string, PluginCall>();
  const answer = (call: PluginCall, result: object) =>
    window.androidBridge.onmessage?.({ data: JSON.stringify({ ...call, ...result }) });

  window.androidBridge = {
    postMessage(text) {
      const call: PluginCall = JSON.parse(text);
      if (call.methodName === "addListener") listeners.set(call.callbackId, call);
      else if (call.methodName === "removeListener") {
        listeners.delete(String(call.options.callbackId));
      } else window.callPhone(text).then((result) => answer(call, { ...result, save: false }));
    },
  };
  window.emitFromPhone = (plugin, event, data) => {
    const calls = [...listeners.values()].filter(
      ({ pluginId, options }) => pluginId === plugin && options.eventName === event,
    );
    for (const call of calls) answer(call, { success: true, data, save: true });
    return calls.length > 0;
  };
}
