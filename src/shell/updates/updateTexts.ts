import type { UpdateRun } from "./updateAtoms";
import { type UpdateOffer, versionNameOf } from "./updateOffers";

/** The prompt's texts and flags for the current state of the update. */
export function updateTexts(update: UpdateOffer, run: UpdateRun) {
  const isWorking = run.progress !== null || run.phase !== null;
  const isReady = update.channel === "play" && (run.installerOpened || update.downloaded);
  return {
    isWorking,
    isReady,
    title: titleText(update, isReady),
    body: bodyText(update, run, isReady),
    progress: isWorking ? progressText(update, run) : null,
    hint: isWorking ? null : hintText(run, isReady),
    action: actionText(run, isReady, isWorking),
  };
}

function titleText({ mandatory }: UpdateOffer, isReady: boolean): string {
  if (mandatory) return "Aktualizace je nutná";
  return isReady ? "Aktualizace je připravená" : "Je tu nová verze";
}

function bodyText(
  { channel, mandatory, versionName }: UpdateOffer,
  { installedCode }: UpdateRun,
  isReady: boolean,
): string {
  if (mandatory) {
    return `Tvoje verze aplikace už není podporovaná. Bez aktualizace na verzi ${versionName} se dál nedostaneš.`;
  }
  if (isReady) {
    return `Verze ${versionName} je stažená. Restartuj aplikaci — spustí se v nové verzi.`;
  }
  const isPlay = channel === "play";
  if (installedCode === null) {
    return `Verze ${versionName} je připravená ${isPlay ? "v Google Play" : "ke stažení"}.`;
  }
  const installed = versionNameOf(installedCode);
  return isPlay
    ? `Máš ${installed}, v Google Play je ${versionName} — aktualizace proběhne přímo tady.`
    : `Máš ${installed}, venku je ${versionName} — stačí stáhnout.`;
}

function progressText({ channel }: UpdateOffer, { phase, progress }: UpdateRun): string {
  if (phase === "install") {
    return channel === "play" ? "Dokončuji aktualizaci…" : "Spouštím instalaci…";
  }
  const isMeasured = phase === "download" && progress !== null;
  return isMeasured ? `Stahuji aktualizaci… ${progress} %` : "Stahuji aktualizaci…";
}

function hintText({ installerOpened }: UpdateRun, isReady: boolean): string | null {
  if (isReady) {
    return "Stažení z Google Play je hotové. Po restartu poběží nová verze — nemusíš nikam do obchodu.";
  }
  return installerOpened
    ? "Aktualizace je stažená. Potvrď instalaci v systémovém dialogu — po dokončení se aplikace spustí v nové verzi."
    : null;
}

function actionText(
  { failed, installerOpened }: UpdateRun,
  isReady: boolean,
  isWorking: boolean,
): string {
  if (isReady) return isWorking ? "Restartuji…" : "Restartovat";
  if (installerOpened) return "Spustit instalaci znovu";
  if (isWorking) return "Pracuji…";
  return failed ? "Zkusit znovu" : "Aktualizovat";
}
