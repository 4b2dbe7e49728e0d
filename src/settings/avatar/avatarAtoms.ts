import { atom } from "jotai";

export const avatarCameraOpenAtom = atom(false);

/** The photo in the avatar editor, as a data URL. */
export const avatarPhotoEditAtom = atom<{ src: string } | null>(null);
