import {
  backgroundRunStatus,
  requestUnrestrictedBackground,
} from "../../native/reminderBackground";
import { askToConfirm } from "../../shell/askToConfirm";
import { readText, writeText } from "../../state/storedText";
import { showToast } from "../../state/toast";

const offerKey = "zelvio_unrestricted_offer";
const offerIntervalMs = 720 * 3_600_000;

export async function openBackgroundSetting(): Promise<void> {
  if (await requestUnrestrictedBackground()) return;
  showToast("Nastavení běhu na pozadí se nepodařilo otevřít");
}

/** Offers unrestricted background running, at most once in 30 days whatever the answer. */
export async function offerUnrestrictedBackground(): Promise<void> {
  const { unrestricted } = await backgroundRunStatus();
  const now = Date.now();
  if (unrestricted !== false || now - Number(readText(offerKey)) < offerIntervalMs) return;
  writeText(offerKey, String(now));
  const isWanted = await askToConfirm({
    title: "Oznámení i po zavření appky",
    text: "Telefon může Kvelo na pozadí uspat a termín se pak ozve později, nebo vůbec. S povoleným neomezeným během vyskočí připomínka v zadanou minutu, i když appku zavřeš.",
    cancel: "Teď ne",
    confirm: "Povolit",
  });
  if (isWanted) await openBackgroundSetting();
}
