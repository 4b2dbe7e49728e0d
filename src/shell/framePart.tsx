import { type Atom, useAtomValue } from "jotai";
import { type ComponentType, lazy, type ReactNode, Suspense, useEffect, useState } from "react";
import { afterPaint } from "../utils/afterPaint";
import { loadOrReload } from "./routes/chunkReload";
import { useCurrentRoute } from "./useCurrentRoute";

export interface FramePartModule<Props = object> {
  default: ComponentType<Props>;
}

/** Something beside or above the pages that loads by itself, and what to draw when it can't. */
export function framePart<Props = object>(
  name: string,
  load: () => Promise<FramePartModule<Props>>,
  Instead: ComponentType<Props> = () => null,
) {
  return lazy(() => loadOrReload(load, name).catch(() => ({ default: Instead })));
}

/** An overlay that loads when its atom is first truthy, then stays mounted for its exit animation. */
export function onDemandPart(
  name: string,
  wantedAtom: Atom<unknown>,
  load: () => Promise<FramePartModule>,
) {
  const Part = framePart(name, load);
  // biome-ignore lint/correctness/noComponentHookFactories: called once, at module level, like lazy()
  return function OnDemand() {
    const isWanted = Boolean(useAtomValue(wantedAtom));
    const [wasWanted, setWasWanted] = useState(isWanted);
    if (isWanted && !wasWanted) setWasWanted(true);
    return (
      wasWanted && (
        <Suspense>
          <Part />
        </Suspense>
      )
    );
  };
}

/** A page that never comes must not keep away what leads to others. */
const longestWaitMs = 5000;

/** Parts of the frame begin to load once the first page is on the screen. */
export function AfterFirstPage({ children }: { children: ReactNode }) {
  const [isDrawn, setDrawn] = useState(false);
  const hasPage = useCurrentRoute() !== null;
  useEffect(() => {
    if (hasPage) {
      afterPaint(() => setDrawn(true));
      return;
    }
    const timer = setTimeout(() => setDrawn(true), longestWaitMs);
    return () => clearTimeout(timer);
  }, [hasPage]);
  return isDrawn && <Suspense>{children}</Suspense>;
}
