import { isNativeApp } from "./platform";

/** One resume usually fires both "visibilitychange" and "appStateChange". */
const resumeMinGapMs = 1000;

const resumeCallbacks = new Set<() => void>();
let lastResumeAt = 0;
let listening = false;

/** Calls back whenever the app returns to the foreground. Returns the unsubscribe function. */
export function onAppResume(callback: () => void): () => void {
  listen();
  resumeCallbacks.add(callback);
  return () => resumeCallbacks.delete(callback);
}

function listen(): void {
  if (listening) return;
  listening = true;
  document.addEventListener("visibilitychange", () => {
    if (document.visibilityState === "visible") resume();
  });
  if (!isNativeApp()) return;
  import("@capacitor/app")
    .then(({ App }) => App.addListener("appStateChange", ({ isActive }) => isActive && resume()))
    .catch(() => {
      // "visibilitychange" covers most resumes on its own.
    });
}

function resume(): void {
  const now = Date.now();
  // The clock may have been set back in the meantime.
  if (Math.abs(now - lastResumeAt) < resumeMinGapMs) return;
  lastResumeAt = now;
  for (const callback of resumeCallbacks) {
    try {
      callback();
    } catch (error) {
      console.warn("[appResume] handler failed", error);
    }
  }
}
