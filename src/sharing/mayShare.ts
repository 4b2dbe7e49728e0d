import { appStateAtom, appStore } from "../state/appState";
import { serverIdOf } from "../state/listModel/listRecords";
import { showToast } from "../state/toast";
import type { ServerId } from "../state/types";
import { isDomainLocal } from "../sync/deviceOnly";

export const signInToShareText = "Sdílení vyžaduje přihlášení";

const refusals = {
  lists: {
    deviceOnly: "Košíky jsou jen v tomto zařízení — sdílet nejde",
    unsaved: "Seznam se ještě ukládá na server, zkus to za chvíli",
  },
  recipes: {
    deviceOnly: "Recepty jsou jen v tomto zařízení — sdílet nejde",
    unsaved: "Recept se ještě ukládá na server, zkus to za chvíli",
  },
};

/** Whether the server can share the record now. If not, a toast says why. */
export function mayShare(domain: keyof typeof refusals, record: { serverId?: ServerId }): boolean {
  const { auth, prefs } = appStore.get(appStateAtom);
  if (auth.mode !== "logged") showToast(signInToShareText);
  else if (isDomainLocal(prefs, domain)) showToast(refusals[domain].deviceOnly);
  else if (!serverIdOf(record)) showToast(refusals[domain].unsaved);
  else return true;
  return false;
}
