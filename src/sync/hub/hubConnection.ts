import type { HubConnection } from "@microsoft/signalr";
import { freshAccessToken } from "../../auth/freshToken";
import { accessTokenAtom } from "../../auth/session";
import { onAppResume } from "../../native/appResume";
import { appStateAtom, appStore } from "../../state/appState";
import { buildConfig } from "../../state/buildConfig";
import { networkAtom } from "../../state/network";
import { withDeadline } from "../../utils/deadline";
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
  void connect();
  return () => {
    isWanted = false;
    stopResume();
    clearTimeout(timer);
    connection?.stop().catch(() => {});
  };
}

let isWatching = false;

/**
 * Stays connected to the hub while somebody is signed in and online; `resync` runs after every gap. This
 * lasts as long as the page: a change of the layout only mounts the hub's hook again.
 */
export function watchHub(handlers: HubHandlers, resync: () => void): void {
  if (isWatching) return;
  isWatching = true;
  let close: (() => void) | undefined;
  // A renewed token keeps the connection.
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
  watchValue(wantedFor, follow);
}
