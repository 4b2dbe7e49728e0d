import { atom } from "jotai";
import { appStore } from "./appState";

interface ToastOptions {
  type?: string;
  /** One button beside the text, for example to take the change back. */
  action?: { label: string; onClick: () => void } | null;
  /** Time on the screen in ms; without it the view decides. */
  duration?: number;
}

export interface Toast extends ToastOptions {
  text: string;
  /** Time of the request in ms. */
  id: number;
}

/** The toast on the screen. There is one at a time. */
export const toastAtom = atom<Toast | null>(null);

/** Shows a short message, in place of the one on the screen. Also for code outside the screens. */
export function showToast(text: string, options: string | ToastOptions = {}): void {
  const {
    type,
    action = null,
    duration,
  } = typeof options === "string" ? { type: options } : options;
  appStore.set(toastAtom, { text, type, action, duration, id: Date.now() });
}

const toast = { show: showToast };

export function useToast(): typeof toast {
  return toast;
}
