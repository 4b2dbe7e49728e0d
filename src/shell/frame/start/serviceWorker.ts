import { isLayerOpen } from "../../sheets/overlayStack";

/** Keeps the app usable offline, and each page on the version that it was opened with. */
export async function startServiceWorker(): Promise<void> {
  // Missing on plain http and in some private windows.
  if (!("serviceWorker" in navigator)) return;
  const { serviceWorker } = navigator;
  let served = serviceWorker.controller !== null;
  serviceWorker.addEventListener("controllerchange", () => {
    // The first worker brings nothing that the page doesn't already have.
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
    // The app runs without one, as long as there is a network.
  }
}

/** The shell of the phone's app carries its own files. */
export async function removeServiceWorkers(): Promise<void> {
  const registrations = await navigator.serviceWorker.getRegistrations();
  const names = await caches.keys();
  await Promise.all([
    ...registrations.map((registration) => registration.unregister()),
    ...names.map((name) => caches.delete(name)),
  ]);
}

/** A new version loads the page again, and that would lose what somebody is writing. */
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
