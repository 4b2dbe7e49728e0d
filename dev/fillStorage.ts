interface DeviceStorage {
  /** The app's state as JSON. */
  tree: string | null;
  /** The signed-in user's subject and session entries. */
  owner?: string;
  session?: Record<string, string>;
}

/** Fills a browser's storage unless it has a state. Runs as an init script too, so imports nothing. */
export function fillStorage({ tree, owner, session = {} }: DeviceStorage): void {
  if (!tree || !location.protocol.startsWith("http") || localStorage.getItem("kvelo_v1")) return;
  localStorage.setItem("kvelo_v1", tree);
  if (owner) localStorage.setItem("zelvio_sandbox_owner", owner);
  for (const [key, value] of Object.entries(session)) {
    // The native shell keeps its session in localStorage, a browser in sessionStorage.
    localStorage.setItem(key, value);
    sessionStorage.setItem(key, value);
    // A second tab starts from the mirror.
    localStorage.setItem(`zelvio_oidc:${key}`, value);
  }
}
