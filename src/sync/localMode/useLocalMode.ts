import { askToConfirm } from "../../shell/askToConfirm";
import { whileBlocked } from "../../shell/whileBlocked";
import { currentState } from "../../state/appState";
import { showToast } from "../../state/toast";
import { useSettings } from "../../state/useSettings";
import {
  allDomainsLocal,
  isDomainLocal,
  type LocalModeDomain,
  localModeDomains,
  localModeGroups,
} from "../deviceOnly";
import { localModeTexts } from "./localModeTexts";
import { type SwitchResult, switchDomainsOff, switchDomainsOn } from "./switchDomains";

function labelsOf(domains: readonly LocalModeDomain[]): string {
  return localModeGroups
    .filter(({ domain }) => domains.includes(domain))
    .map(({ label }) => label.toLowerCase())
    .join(", ");
}

const failureTexts: Record<Exclude<SwitchResult, "wiped">, string> = {
  partlyWiped: "Něco se ze serveru nepodařilo smazat — zkus to znovu online",
  notLoaded: "Nic se nezměnilo, data ze serveru se nepodařilo načíst — zkus to znovu online",
  storageFull: "Úložiště zařízení je plné — data zůstávají i na serveru",
};

async function setLocal(subject: LocalModeDomain | "all", on: boolean): Promise<void> {
  const { prefs, auth } = currentState();
  const asked = subject === "all" ? localModeDomains : [subject];
  const domains = asked.filter((domain) => isDomainLocal(prefs, domain) !== on);
  if (!domains.length) return;
  if (!on) {
    switchDomainsOff(domains);
    return showToast(`${labelsOf(domains)} se zase nahrají na server`);
  }
  if (!(await askToConfirm(localModeTexts[subject].confirmation))) return;
  const switching = switchDomainsOn(domains);
  const result = await (auth.mode === "logged"
    ? whileBlocked("Mažu data ze serveru…", switching)
    : switching);
  showToast(
    result === "wiped"
      ? `${labelsOf(domains)} zůstanou jen v tomto zařízení 🔒`
      : failureTexts[result],
  );
}

/** Which parts of the data stay on the device, and the switches for it. Switching on asks first. */
export function useLocalMode() {
  const { prefs } = useSettings();
  return {
    isLocal: (domain: LocalModeDomain) => isDomainLocal(prefs, domain),
    allLocal: allDomainsLocal(prefs),
    setDomainLocal: (domain: LocalModeDomain, on: boolean) => setLocal(domain, on),
    setMasterLocal: (on: boolean) => setLocal("all", on),
  };
}
