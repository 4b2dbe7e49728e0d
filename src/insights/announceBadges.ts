import { queueToast } from "../state/toast";
import type { Badge } from "../state/types";

/** One toast for each new badge, in turn. Call it after the write that stored them. */
export function announceBadges(badges: readonly Badge[]): void {
  for (const { name } of badges) queueToast(`🏆 Nový odznak: ${name}`);
}
