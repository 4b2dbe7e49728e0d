import { useEffect } from "react";
import { announce } from "../../shell/liveRegion";
import { formatPlaceCount } from "../vicinity";

const typingPauseMs = 1000;

/**
 * Tells screen readers how many places a search has found. Not before the typing pauses, or they
 * would read a count for each letter.
 */
export function useAnnouncedCount(places: readonly unknown[] | null): void {
  useEffect(() => {
    if (!places) return;
    const timer = setTimeout(() => announce(formatPlaceCount(places.length)), typingPauseMs);
    return () => clearTimeout(timer);
  }, [places]);
}
