import { atom } from "jotai";
import { appStateAtom, appStore } from "../state/appState";
import { networkAtom } from "../state/network";

/** Whether place data can be fetched, or why not. */
export const placeDataAccessAtom = atom((get) => {
  if (get(appStateAtom).auth.mode !== "logged") return "signedOut";
  return get(networkAtom).connected === false ? "offline" : "granted";
});

export const canFetchPlaceData = () => appStore.get(placeDataAccessAtom) === "granted";

export const noAccessNotes = {
  signedOut: "Rozbor místa je po přihlášení.",
  offline: "Rozbor potřebuje připojení.",
};
