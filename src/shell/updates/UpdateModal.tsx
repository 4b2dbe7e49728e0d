import { useAtomValue } from "jotai";
import { useEffect } from "react";
import { framePart } from "../framePart";
import { startUpdates } from "./startUpdates";
import { updateRunAtom } from "./updateAtoms";

const UpdatePrompt = framePart("UpdatePrompt", () => import("./UpdatePrompt"));

/** Offers updates of the native app. In a browser nothing further is loaded. */
export default function UpdateModal() {
  useEffect(startUpdates, []);
  const { channel } = useAtomValue(updateRunAtom);
  return channel && <UpdatePrompt />;
}
