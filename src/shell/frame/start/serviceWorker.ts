import { isLayerOpen } from "../../sheets/overlayStack";

/** Registers the service worker, and activates a new version once a reload is safe. */
export async function startServiceWorker(): Promise<void> {
  // Missing on plain http and in some private windows.
  if (!("serviceWorker" in navigator)) return;
  const { serviceWorker } = navigator;
  let served = serviceWorker.controller !== null;
  serviceWorker.addEventListener("controllerchange", () => {
    // The first installation needs no reload.
    if (served) whenNothingIsOpen(() => location.reload());
    served = true;
  });
  try {
    const registration = await serviceWorker.register("/sw.js", { scope: "/" });
    const activateWaitingWorker = () => {
      if (!registration.waiting) return;
      whenNothingIsOpen(() => registration.waiting?.postMessage("take over"));
    };
    activateWaitingWorker();
    registration.addEventListener("updatefound", () =>
      registration.installing?.addEventListener("statechange", activateWaitingWorker),
    );
  } catch {
    // The app works without one, just not offline.
  }
}

/** The native app bundles its files and needs no service worker. */
export async function removeServiceWorkers(): Promise<void> {
  const registrations = await navigator.serviceWorker.getRegistrations();
  const names = await caches.keys();
  await Promise.all([
    ...registrations.map((registration) => registration.unregister()),
    ...names.map((name) => caches.delete(name)),
  ]);
}

/** Defers a reload that would lose the user's input until the page is hidden and idle. */
function whenNothingIsOpen(action: () => void): void {
  if (!isSomethingOpen()) {
    action();
    return;
  }
  const onChange = () => {
    if (document.visibilityState !== "hidden" || isSomethingOpen()) return;
    document.removeEventListener("visibilitychange", onChange);
    action();
  };
  document.addEventListener("visibilitychange", onChange);
}

function isSomethingOpen(): boolean {
  return (
    isLayerOpen() ||
    document.querySelector(".modal-in") !== null ||
    document.activeElement?.matches("input, textarea, [contenteditable]") === true
  );
}
