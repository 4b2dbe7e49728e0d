import { getInstalledVersion } from "../../native/installedVersion";
import { fetchLatestRelease } from "./latestRelease";
import { checkPlayUpdateInfo, resumePlayFlow } from "./playUpdate";
import { playOffer, updateOffer } from "./updateOffers";

const installedVersion = () => getInstalledVersion().catch(() => null);

/** What the store offers to the installed version. */
export async function findPlayUpdate() {
  const [installed, found] = await Promise.all([installedVersion(), checkPlayUpdateInfo()]);
  // A download may have ended while the app was away.
  const { downloaded } = await resumePlayFlow();
  const info = downloaded ? { ...found, downloaded } : found;
  return { installed, info, offer: playOffer(info, installed?.code ?? null) };
}

/** What the update server offers to the installed version. */
export async function findApkUpdate() {
  const [installed, release] = await Promise.all([installedVersion(), fetchLatestRelease()]);
  return { installed, release, offer: updateOffer(release, installed?.code ?? null) };
}
