import type { Backend, Reply } from "../../local-server/backend";
import type { App } from "./bundle";
import type { Clock } from "./clock";

export interface Request {
  userId: string;
  path: string;
  body: { model?: { name?: string; text?: string } };
  reply: Reply;
  /** Whether the page got the answer. */
  answered: boolean;
}

export interface World {
  backend: Backend;
  clock: Clock;
  load: (globals: Record<string, unknown>) => App;
  /** Every request that the server has run. */
  requests: Request[];
}

function memoryStorage() {
  const values = new Map<string, string>();
  return {
    getItem: (key: string) => values.get(key) ?? null,
    setItem: (key: string, value: string) => void values.set(key, value),
    removeItem: (key: string) => void values.delete(key),
  };
}

const ignore = () => {};

/** A phone with its storage and its network, on which pages of the real app come and go. */
export class Device {
  app!: App;
  /** The statuses that the next requests get in place of an answer. */
  faults: number[] = [];
  /** How long requests, answers and hub events take, in ms. */
  delays = { request: 10, answer: 10, event: 10 };
  dropHub = ignore;
  private online = true;
  private readonly storage = memoryStorage();
  private page = new AbortController();
  private lastArrival = 0;

  constructor(
    private readonly world: World,
    public userId: string,
  ) {
    this.storage.setItem("zelvio_sandbox_owner", "anon");
    this.reload();
  }

  setOnline(online: boolean): void {
    this.online = online;
    this.app.setOnline(online);
  }

  /** Kills the page, with whatever it has under way, and loads it again. */
  reload(): void {
    this.page.abort();
    this.page = new AbortController();
    const { signal } = this.page;
    const { clock } = this.world;
    const after = (ms: number, run: () => void) => clock.after(ms, () => signal.aborted || run());
    const cancel = (stop?: () => void) => stop?.();
    const events = { addEventListener: ignore, removeEventListener: ignore };

    this.app = this.world.load({
      ...events,
      window: events,
      document: { ...events, hidden: false, hasFocus: () => true },
      navigator: { onLine: this.online },
      location: { origin: "http://127.0.0.1", reload: () => after(1, () => this.reload()) },
      localStorage: this.storage,
      sessionStorage: memoryStorage(),
      console: { warn: ignore },
      Date: class extends Date {
        static override now = () => clock.now;
      },
      setTimeout: (run: () => void, ms = 0) => after(ms, run),
      clearTimeout: cancel,
      setInterval(run: () => void, ms: number) {
        const tick = () => {
          stop = after(ms, tick);
          run();
        };
        let stop = after(ms, tick);
        return () => stop();
      },
      clearInterval: cancel,
      fetch: (url: string, init: RequestInit) => this.fetch(url, init, after),
      signalR: { HubConnectionBuilder: this.hubBuilder(after, signal) },
    });
    this.app.start(this.userId);
  }

  private fetch(url: string, { headers, body }: RequestInit, after: Clock["after"]) {
    const { backend, clock, requests } = this.world;
    const userId = new Headers(headers).get("Authorization")?.replace("Bearer ", "") ?? "";
    const fault = this.faults.shift();
    return new Promise((resolve, reject) => {
      const fail = () => reject(new TypeError("Failed to fetch"));
      const answer = ({ status, body: reply }: Reply) => {
        const text = JSON.stringify(reply) ?? "";
        resolve({ status, ok: status < 300, text: async () => text });
      };
      if (!this.online) return after(1, fail);
      if (fault) return after(this.delays.answer, () => answer({ status: fault }));
      // A request that has left reaches the server even when its page is gone. All share one
      // connection, so none overtakes another.
      this.lastArrival = Math.max(this.lastArrival, clock.now + this.delays.request);
      clock.after(this.lastArrival - clock.now, () => {
        const sent = { userId, path: new URL(url).pathname, body: JSON.parse(String(body)) };
        const reply = backend.call({ userId }, sent.path, sent.body);
        const request = { ...sent, reply, answered: false };
        requests.push(request);
        after(this.delays.answer, () => {
          request.answered = this.online;
          if (this.online) answer(reply);
          else fail();
        });
      });
    });
  }

  /** SignalR's client as far as the app uses it: it connects late, and events come late but in order. */
  private hubBuilder(after: Clock["after"], page: AbortSignal) {
    const { backend, clock } = this.world;
    const connect = () => {
      const handlers = new Map<string, (event: unknown) => void>();
      let onClose = ignore;
      let close = ignore;
      const connection = {
        state: "Disconnected",
        on: (name: string, handler: (event: unknown) => void) => handlers.set(name, handler),
        onreconnected: ignore,
        onclose(callback: () => void) {
          onClose = callback;
        },
        stop: async () => close(),
        start: async () => {
          let isOpen = true;
          connection.state = "Connecting";
          close = () => {
            isOpen = false;
          };
          await new Promise<void>((connected) => after(this.delays.event, connected));
          if (!isOpen) throw new Error("Stopped while connecting");
          let lastAt = 0;
          const unsubscribe = backend.subscribe(this.userId, (name, payload) => {
            const event = structuredClone(payload);
            lastAt = Math.max(lastAt, clock.now + this.delays.event);
            after(lastAt - clock.now, () => isOpen && handlers.get(name)?.(event));
          });
          page.addEventListener("abort", unsubscribe);
          connection.state = "Connected";
          close = () => {
            isOpen = false;
            unsubscribe();
            connection.state = "Disconnected";
            onClose();
          };
          this.dropHub = close;
        },
      };
      return connection;
    };
    return class {
      withUrl = () => this;
      withAutomaticReconnect = () => this;
      configureLogging = () => this;
      build = connect;
    };
  }
}
