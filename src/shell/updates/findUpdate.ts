import { getInstalledVersion } from "../../native/installedVersion";
import { fetchLatestRelease } from "./latestRelease";
import { checkPlayUpdateInfo, resumePlayFlow } from "./playUpdate";
import { playOffer, updateOffer } from "./updateOffers";

const installedVersion = () => getInstalledVersion().catch(() => null);

/** Checks Google Play for an update. */
export async function findPlayUpdate() {
  const [installed, found] = await Promise.all([installedVersion(), checkPlayUpdateInfo()]);
  // A download may have finished while the app was in the background.
  const { downloaded } = await resumePlayFlow();
  const info = downloaded ? { ...found, downloaded } : found;
  return { installed, info, offer: playOffer(info, installed?.code ?? null) };
}

/** Checks the update server for a newer APK. */
export async function findApkUpdate() {
  const [installed, release] = await Promise.all([installedVersion(), fetchLatestRelease()]);
  return { installed, release, offer: updateOffer(release, installed?.code ?? null) };
}
