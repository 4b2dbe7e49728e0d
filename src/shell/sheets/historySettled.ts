import { routerStepsBack } from "../kit";

/**
 * Runs a navigation once nothing else is moving in the browser's history. The router writes no
 * address for a page that opens while its own step back is still on the way.
 */
export function afterHistorySettled(run: () => void): void {
  if (routerStepsBack()) {
    window.addEventListener("popstate", () => afterHistorySettled(run), { once: true });
  } else run();
}
