/** The root hooks that accept pending links. Their state is module-level, so it survives a remount. */

import { useEffect } from "react";
import { onAppResume } from "../../native/appResume";
import { navigation } from "../../shell/navigation/useNavigation";
import { appStateAtom, appStore, currentState } from "../../state/appState";
import { networkAtom } from "../../state/network";
import { isAccountReady } from "../../sync/account/accountReady";
import { watchAccount } from "../../sync/account/watchAccount";
import { watchValue } from "../../sync/watchValue";
import { type LinkName, linkKinds, pendingValue, shareLinkPath } from "../pendingLinks";

const retryMs = 10_000;

/** The acceptances in flight, each with whether a retry was requested meanwhile. */
const running = new Map<LinkName, boolean>();

async function tryAccept(name: LinkName): Promise<void> {
  if (running.has(name)) return void running.set(name, true);
  const value = pendingValue(name);
  if (!value || !currentState().migrationDone || !isAccountReady()) return;
  running.set(name, false);
  try {
    await (await import("./acceptLink")).acceptLink(name, value);
  } catch (error) {
    console.warn("[linkHooks] acceptance did not load", error);
  }
  const shouldRetry = running.get(name);
  running.delete(name);
  if (shouldRetry) await tryAccept(name);
}

function onLinkEvent(name: LinkName, listener: () => void): () => void {
  addEventListener(linkKinds[name].event, listener);
  return () => removeEventListener(linkKinds[name].event, listener);
}

function stopAll(stops: (() => void)[]): () => void {
  return () => {
    for (const stop of stops) stop();
  };
}

/** Accepts the pending link of one kind as soon as it can. Returns the function that stops it. */
export function watchLink(name: LinkName): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const retry = () => {
    clearTimeout(timer);
    // A request can fail while the device counts as online; no event would follow that.
    if (pendingValue(name) && appStore.get(networkAtom).connected) {
      timer = setTimeout(retry, retryMs);
    }
    void tryAccept(name);
  };
  return stopAll([
    watchAccount(retry),
    onLinkEvent(name, retry),
    onAppResume(retry),
    () => clearTimeout(timer),
  ]);
}

/** The list token whose preview a signed-out user has been sent to. */
let previewedToken: string | null = null;

function showPreview(): void {
  const token = pendingValue("list");
  if (!token || token === previewedToken || currentState().auth.mode !== "none") return;
  previewedToken = token;
  const path = shareLinkPath(token);
  if (navigation.currentPath() !== path) navigation.jump(path, undefined, { animate: false });
}

function watchGuestLink(): () => void {
  showPreview();
  return stopAll([
    onLinkEvent("list", () => {
      previewedToken = null;
      showPreview();
    }),
    watchValue((get) => get(appStateAtom).auth.mode, showPreview),
  ]);
}

export function useAcceptSharedList(): void {
  useEffect(() => watchLink("list"), []);
  useEffect(watchGuestLink, []);
}

export const useAcceptSharedRecipe = () => useEffect(() => watchLink("recipe"), []);

export const useAcceptSharedMap = () => useEffect(() => watchLink("map"), []);

export const useFamilyInviteAccept = () => useEffect(() => watchLink("family"), []);
