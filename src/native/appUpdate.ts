import { Capacitor, type PluginListenerHandle, registerPlugin } from "@capacitor/core";
import { withDeadline } from "../utils/deadline";

export type PlayUpdateType = "flexible" | "immediate";

export interface PlayUpdateInfo {
  available?: boolean;
  type?: PlayUpdateType;
  versionCode?: number;
  updatePriority?: number;
  installStatus?: number | string;
  /** Google Play has downloaded the update. */
  downloaded?: boolean;
}

export interface PlayUpdateEvent {
  status?: string;
  percent?: number;
  errorCode?: number;
}

export interface AppUpdateDiagnostics {
  buildType?: string;
  selfUpdate?: boolean;
  versionCode?: number;
  versionName?: string;
  installer?: string;
  canInstallUnknown?: boolean;
  defaultBrowser?: string;
  browsers?: string;
}

/** Arguments and replies of the methods of our native "AppUpdate" plugin. */
interface Operations {
  isPlayUpdateEnabled: { ask: []; reply: { enabled?: boolean } };
  isEnabled: { ask: []; reply: { channel?: string; enabled?: boolean } };
  fetchLatest: { ask: [{ url: string }]; reply: { status?: number; data?: unknown } };
  checkPlayUpdate: { ask: [{ immediate: boolean }]; reply: PlayUpdateInfo };
  startPlayUpdate: {
    ask: [{ type: PlayUpdateType }];
    reply: { canceled?: boolean; started?: boolean; accepted?: boolean };
  };
  /** Installs the downloaded update and restarts the app. */
  completePlayUpdate: { ask: []; reply: undefined };
  resumePlayUpdate: { ask: []; reply: { resumed?: boolean; downloaded?: boolean } };
  requestInstallPermission: { ask: []; reply: { granted?: boolean } };
  /** Resolves once the APK is downloaded and handed to the system installer. */
  downloadApk: {
    ask: [{ url: string }];
    reply: { bytes?: number; versionName?: string; versionCode?: number; installer?: string };
  };
  diagnostics: { ask: []; reply: AppUpdateDiagnostics };
  /** The plugin sends the request itself. */
  sendDiag: { ask: [{ url: string }]; reply: undefined };
}

interface Events {
  playUpdate: PlayUpdateEvent;
  downloadProgress: { percent?: number };
}

type Operation = keyof Operations;
type Reply<Name extends Operation> = Promise<Operations[Name]["reply"]>;
type Asking = { [Name in Operation]: (...ask: Operations[Name]["ask"]) => Reply<Name> };
interface Listening {
  addListener<Name extends keyof Events>(
    event: Name,
    listener: (data: Events[Name]) => void,
  ): Promise<PluginListenerHandle>;
}

let registered: (Asking & Listening) | undefined;

function getUpdatePlugin(): Asking & Listening {
  registered ??= registerPlugin<Asking & Listening>("AppUpdate");
  return registered;
}

/** Capacitor injects the list of native plugin methods before the page loads. */
interface NativeShell extends Pick<typeof Capacitor, "getPlatform"> {
  PluginHeaders?: readonly { name: string; methods: readonly { name: string }[] }[];
}

/** Feature detection: the installed APK may be older than this code and lack newer methods. */
export function appUpdateCan(operation: Operation | "addListener"): boolean {
  const shell: NativeShell = Capacitor;
  const plugin = shell.PluginHeaders?.find(({ name }) => name === "AppUpdate");
  return plugin?.methods.some(({ name }) => name === operation) ?? false;
}

/** Throws when the plugin lacks the method, so that a flow can fail before it starts. */
export function expectAppUpdateCan(operation: Operation): void {
  if (!appUpdateCan(operation)) throw new Error(`plugin neumí ${operation} (starší APK)`);
}

/** Rejects when the plugin lacks the method. */
export async function callAppUpdate<Name extends Operation>(
  operation: Name,
  ...ask: Operations[Name]["ask"]
): Reply<Name> {
  expectAppUpdateCan(operation);
  const plugin: Asking = getUpdatePlugin();
  return plugin[operation](...ask);
}

/** `callAppUpdate` with a timeout. */
export function askAppUpdate<Name extends Operation>(
  operation: Name,
  ms: number,
  ...ask: Operations[Name]["ask"]
): Reply<Name> {
  return withDeadline(callAppUpdate(operation, ...ask), ms, timeoutText(operation, ms));
}

export const timeoutText = (operation: string, ms: number) => `${operation} timeout ${ms}ms`;

/** Resolves to the unsubscribe function. An old plugin emits no events. */
export async function onAppUpdate<Name extends keyof Events>(
  event: Name,
  listener: (data: Events[Name]) => void,
): Promise<() => void> {
  if (!appUpdateCan("addListener")) return () => {};
  const handle = await getUpdatePlugin().addListener(event, listener);
  return () => void handle.remove().catch(() => {});
}
