import { useAtomValue } from "jotai";
import { useEffect, useState } from "react";
import { getInstalledVersion } from "../../native/installedVersion";
import { appStore } from "../../state/appState";
import { findApkUpdate, findPlayUpdate } from "./findUpdate";
import { updatePostponedAtom, updateReleaseAtom } from "./updateAtoms";
import { detectUpdateChannel } from "./updateChannel";
import type { UpdateChannel } from "./updateOffers";

type CheckStatus = "idle" | "checking" | "available" | "current" | "offline";

/** The manual update check. The prompt shows what it finds at once, even if postponed. */
export function useUpdateCheck() {
  const [channel, setChannel] = useState<UpdateChannel | null>(null);
  const [status, setStatus] = useState<CheckStatus>("idle");
  const [installedName, setInstalledName] = useState<string | null>(null);
  const release = useAtomValue(updateReleaseAtom);

  useEffect(() => {
    const start = async () => {
      const found = await detectUpdateChannel();
      setChannel(found);
      if (found) setInstalledName((await getInstalledVersion()).name);
    };
    start().catch(() => {
      // The name stays unknown.
    });
  }, []);

  const check = async () => {
    setStatus("checking");
    try {
      const isPlay = (channel ?? (await detectUpdateChannel())) === "play";
      const { installed, offer } = await (isPlay ? checkStore() : checkServer());
      if (!installed) throw new Error("The installed version is unknown");
      setInstalledName(installed.name);
      if (offer) appStore.set(updatePostponedAtom, null);
      setStatus(offer ? "available" : "current");
    } catch {
      setStatus("offline");
    }
  };

  const isFromChannel = channel !== "play" || release?.channel === "play";
  return {
    supported: channel !== null,
    channel,
    status,
    installedName,
    serverName: isFromChannel ? (release?.versionName ?? null) : null,
    check,
  };
}

async function checkStore() {
  const found = await findPlayUpdate();
  appStore.set(updateReleaseAtom, (release) =>
    found.offer || release?.channel === "play" ? found.offer : release,
  );
  return found;
}

async function checkServer() {
  const found = await findApkUpdate();
  appStore.set(updateReleaseAtom, found.release);
  return found;
}
