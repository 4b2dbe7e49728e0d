import type { HubConnection } from "@microsoft/signalr";
import { freshAccessToken } from "../../auth/freshToken";
import { accessTokenAtom } from "../../auth/session";
import { onAppResume } from "../../native/appResume";
import { appStateAtom, appStore } from "../../state/appState";
import { buildConfig } from "../../state/buildConfig";
import { networkAtom } from "../../state/network";
import { withDeadline } from "../../utils/deadline";
import { leadTabs } from "../tabs";
import { watchValue } from "../watchValue";
import type { HubHandlers } from "./listHubHandlers";

const hubMaxBackoffMs = 30_000;

const backoffMs = (attempts: number) => Math.min(hubMaxBackoffMs, 2 ** attempts * 1000);

/** Whether events may have been missed since the start-up merge. */
let needsResync = false;

let endFirstAttempt = () => {};
const firstAttempt = new Promise<void>((resolve) => {
  endFirstAttempt = resolve;
});

/**
 * A change made between the start-up fetch and the first connection would be in neither, so that
 * fetch waits for the hub. If the hub takes too long, its connection starts a refresh instead.
 */
export function waitForHub(maxMs: number): Promise<void> {
  return withDeadline(firstAttempt, maxMs, "hub").catch(() => {
    needsResync = true;
  });
}

async function buildConnection(handlers: HubHandlers): Promise<HubConnection> {
  const { HubConnectionBuilder, LogLevel } = await import("@microsoft/signalr");
  const connection = new HubConnectionBuilder()
    .withUrl(`${buildConfig.API_BASE}/hubs/list`, {
      accessTokenFactory: async () => (await freshAccessToken()) ?? "",
    })
    .withAutomaticReconnect({
      nextRetryDelayInMilliseconds: ({ previousRetryCount: retries }) =>
        retries ? backoffMs(retries) : 0,
    })
    .configureLogging({
      // It reports every lost connection as an error, but being offline is none.
      log: (level, message) => level >= LogLevel.Warning && console.warn("[useSignalR]", message),
    })
    .build();
  for (const [name, handler] of Object.entries(handlers)) connection.on(name, handler);
  return connection;
}

/** Keeps one connection up until the returned function is called. */
function openHub(handlers: HubHandlers, resync: () => void): () => void {
  let connection: HubConnection | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let attempts = 0;
  let isWanted = true;
  let isStarting = false;

  function onConnected(): void {
    attempts = 0;
    if (needsResync) resync();
    needsResync = true;
  }

  function scheduleReconnect(): void {
    needsResync = true;
    if (isWanted) timer ??= setTimeout(connect, backoffMs(attempts++));
  }

  async function connect(): Promise<void> {
    clearTimeout(timer);
    timer = undefined;
    if (isStarting || (connection && connection.state !== "Disconnected")) return;
    isStarting = true;
    try {
      if (!connection) {
        connection = await buildConnection(handlers);
        connection.onreconnected(onConnected);
        connection.onclose(scheduleReconnect);
      }
      if (!isWanted) return;
      await connection.start();
      onConnected();
    } catch (error) {
      if (isWanted) console.warn("[useSignalR] connect failed", error);
      scheduleReconnect();
    } finally {
      isStarting = false;
      endFirstAttempt();
    }
  }

  const stopResume = onAppResume(() => {
    attempts = 0;
    void connect();
  });
  const stopLeading = leadTabs();
  void connect();
  return () => {
    isWanted = false;
    stopLeading();
    stopResume();
    clearTimeout(timer);
    connection?.stop().catch(() => {});
  };
}

/** A change of the layout unmounts the hub's hook and mounts it again at once. */
const remountMs = 1000;
let stopTimer: ReturnType<typeof setTimeout> | undefined;
let stopHub: (() => void) | undefined;

/**
 * Stays connected to the hub while somebody is signed in and online; `resync` runs after every gap.
 * Returns the function that stops it, unless it is called again within a second.
 */
export function watchHub(handlers: HubHandlers, resync: () => void): () => void {
  clearTimeout(stopTimer);
  stopHub ??= followAccount(handlers, resync);
  return () => {
    stopTimer = setTimeout(() => {
      stopHub?.();
      stopHub = undefined;
    }, remountMs);
  };
}

/** A renewed token keeps the connection. */
function followAccount(handlers: HubHandlers, resync: () => void): () => void {
  let close: (() => void) | undefined;
  const wantedFor = (get: typeof appStore.get) => {
    const { mode, user } = get(appStateAtom).auth;
    const isWanted = mode === "logged" && get(accessTokenAtom) && get(networkAtom).connected;
    return isWanted ? (user?.sub ?? "") : null;
  };
  const follow = (user: string | null) => {
    close?.();
    close = user === null ? undefined : openHub(handlers, resync);
  };
  follow(wantedFor(appStore.get));
  const stop = watchValue(wantedFor, follow);
  return () => {
    stop();
    close?.();
  };
}
