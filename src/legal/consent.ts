import { atom } from "jotai";
import { atomWithStorage, createJSONStorage } from "jotai/utils";
import { isPreviewMode } from "../state/previewMode";
import { writeText } from "../state/storedText";

/** Null until the user has acknowledged the data notice. */
export const consentAtom = atomWithStorage<unknown>(
  "zelvio_gdpr_consent",
  null,
  {
    ...createJSONStorage(() => localStorage),
    // A full localStorage must not leave the user stuck under the notice.
    setItem: (key, value) => void writeText(key, JSON.stringify(value)),
  },
  { getOnInit: true },
);

export const dataNoticeOpenAtom = atom((get) => get(consentAtom) === null && !isPreviewMode());

/** Nothing may cover these pages. Before the router has a path, the URL decides. */
export function isLegalRoute(path = location.hash.replace("#!", "")): boolean {
  return path === "/privacy" || path === "/terms";
}
