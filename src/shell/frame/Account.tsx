import { useEffect } from "react";
import { keepSession } from "../../auth/sessionKeeper";

/**
 * Sign-in, merge, sync and hub, in their order. A lazy chunk that mounts at once, because the splash
 * waits for the merge. It remounts with the layout, so its hooks keep their memory in their modules.
 */
export default function Account() {
  useEffect(keepSession, []);
  return null;
}
