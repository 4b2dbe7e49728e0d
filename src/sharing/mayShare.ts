import { currentState } from "../state/appState";
import { serverIdOf } from "../state/listModel/listRecords";
import { showToast } from "../state/toast";
import type { ServerId } from "../state/types";
import { isDomainLocal } from "../sync/deviceOnly";

export const signInToShareText = "Sdílení vyžaduje přihlášení";

export const deviceOnlyTexts = {
  lists: "Košíky jsou jen v tomto zařízení — sdílet nejde",
  recipes: "Recepty jsou jen v tomto zařízení — sdílet nejde",
  mapPlaces: "Mapová místa jsou jen v tomto zařízení — sdílet nejde",
};

const unsavedTexts = {
  lists: "Seznam se ještě ukládá na server, zkus to za chvíli",
  recipes: "Recept se ještě ukládá na server, zkus to za chvíli",
};

/** Whether the server can share the record now. If not, a toast says why. */
export function mayShare(
  domain: keyof typeof unsavedTexts,
  record: { serverId?: ServerId },
): boolean {
  const { auth, prefs } = currentState();
  if (auth.mode !== "logged") showToast(signInToShareText);
  else if (isDomainLocal(prefs, domain)) showToast(deviceOnlyTexts[domain]);
  else if (!serverIdOf(record)) showToast(unsavedTexts[domain]);
  else return true;
  return false;
}
