import { useAtomValue } from "jotai";
import { lazy, Suspense, useEffect } from "react";
import { startUpdates } from "./startUpdates";
import { updateRunAtom } from "./updateAtoms";

const UpdatePrompt = lazy(() => import("./UpdatePrompt").catch(() => ({ default: () => null })));

/** Offers newer versions of the phone's app. A browser loads nothing more than this. */
export default function UpdateModal() {
  useEffect(startUpdates, []);
  const { channel } = useAtomValue(updateRunAtom);
  return (
    channel && (
      <Suspense>
        <UpdatePrompt />
      </Suspense>
    )
  );
}
