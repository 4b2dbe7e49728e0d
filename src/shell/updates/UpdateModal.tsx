import { useAtomValue } from "jotai";
import { useEffect } from "react";
import { framePart } from "../framePart";
import { startUpdates } from "./startUpdates";
import { updateRunAtom } from "./updateAtoms";

const UpdatePrompt = framePart("UpdatePrompt", () => import("./UpdatePrompt"));

/** Offers newer versions of the phone's app. A browser loads nothing more than this. */
export default function UpdateModal() {
  useEffect(startUpdates, []);
  const { channel } = useAtomValue(updateRunAtom);
  return channel && <UpdatePrompt />;
}
