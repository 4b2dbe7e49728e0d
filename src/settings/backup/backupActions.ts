import { showToast } from "../../state/toast";
import {
  BackupFileError,
  exportAppState,
  pickBackupFile,
  resetAppState,
  restoreAppState,
} from "./dataExport";

// What the buttons of all layouts do: the operations of `dataExport`, with their toasts.

const restoreFailed = "Zálohu se nepodařilo načíst";

export const restoreWarning =
  "Současné seznamy, obchody i nastavení se přepíšou. Tato akce je nevratná.";

export const clearDataConfirmation = {
  title: "Vymazat data",
  text: "Opravdu vymazat všechna data? Z tohoto zařízení zmizí i data dalších účtů, které se tu přihlásily, včetně změn, které ještě neodešly na server. Tato akce je nevratná.",
};

export const exportBackup = () =>
  exportAppState().then(
    (saved) => saved && showToast("Data exportována 📦"),
    () => showToast("Export se nepodařil"),
  );

/** Null when the user cancelled or the file is not a backup. */
export const chooseBackup = () =>
  pickBackupFile().catch((error) => {
    showToast(error instanceof BackupFileError ? error.message : restoreFailed);
    return null;
  });

export const restoreBackup = (data: object) =>
  restoreAppState(data).catch(() => showToast(restoreFailed));

export const clearAllData = () => resetAppState().catch(() => showToast("Smazání selhalo"));
