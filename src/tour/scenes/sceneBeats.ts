import { useEffect, useEffectEvent, useState } from "react";

export interface SceneProps {
  /** The scene's slide is the current one, and the tour isn't closing. */
  active: boolean;
  /** Its slide is the current one or a neighbour. */
  armed: boolean;
}

/** Waits `ms`, then makes its changes. One without changes is a hold. */
export type Beat<State = object> = { ms: number } & Partial<State>;

/** The number of beats that have passed. After the last one and the tail, it starts over. */
export function useSceneBeats(active: boolean, beats: readonly Beat[], tail = 1600): number {
  const [step, setStep] = useState(0);
  if (!active && step !== 0) setStep(0);

  const beatAt = useEffectEvent((position: number) => beats[position]);
  useEffect(() => {
    if (!active) return;
    const beat = beatAt(step);
    const timer = setTimeout(() => setStep(beat ? step + 1 : 0), beat?.ms ?? tail);
    return () => clearTimeout(timer);
  }, [active, step, tail]);
  return step;
}

/** Each key has the value of the last passed beat that carries it, be that null, false or 0. */
export function useSceneState<State extends object>(
  active: boolean,
  initial: State,
  beats: readonly Beat<State>[],
): State {
  const step = useSceneBeats(active, beats);
  return Object.assign({}, initial, ...beats.slice(0, step));
}

export const prefersReducedMotion = () => matchMedia("(prefers-reduced-motion: reduce)").matches;
