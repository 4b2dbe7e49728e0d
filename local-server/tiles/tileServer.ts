import type { ServerResponse } from "node:http";
import { SetupError } from "../setupError.ts";
import { drawTile } from "./drawTile.ts";

export const tilePath = /^\/tiles\/(\d{1,2})\/(\d{1,7})\/(\d{1,7})\.png$/;

export const openStreetMapTiles = "https://tile.openstreetmap.org/{z}/{x}/{y}.png";

const probeTimeoutMs = 3000;
const probeLifeMs = 60_000;

/**
 * Returns what answers the requests for tiles: with a redirect to the real tile, or with a drawn one
 * if no URL is given or its server can't be reached.
 */
export function createTileServer(realTiles: string | undefined) {
  if (realTiles && !/^https?:\/\/.*\{z\}.*\{[xy]\}.*\{[xy]\}/.test(realTiles)) {
    throw new SetupError(
      `ZELVIO_TILES is "${realTiles}", but must be like "${openStreetMapTiles}".`,
    );
  }
  let probe = { expiresAt: 0, answered: Promise.resolve(false) };

  const realTile = (z: string, x: string, y: string) =>
    (realTiles ?? "").replace("{z}", z).replace("{x}", x).replace("{y}", y);

  function isReachable(): Promise<boolean> {
    if (Date.now() >= probe.expiresAt) {
      const signal = AbortSignal.timeout(probeTimeoutMs);
      const request = fetch(realTile("0", "0", "0"), {
        method: "HEAD",
        redirect: "manual",
        signal,
      });
      const answered = request.then(
        () => true,
        () => false,
      );
      probe = { expiresAt: Date.now() + probeLifeMs, answered };
    }
    return probe.answered;
  }

  return async (path: string, response: ServerResponse): Promise<void> => {
    const [, z = "", x = "", y = ""] = tilePath.exec(path) ?? [];
    if (realTiles && (await isReachable())) {
      const headers = { Location: realTile(z, x, y), "Cache-Control": "no-store" };
      response.writeHead(302, headers).end();
      return;
    }
    response.writeHead(200, {
      "Content-Type": "image/svg+xml",
      // A drawn tile must not stay among real ones once their server answers again.
      "Cache-Control": realTiles ? "no-store" : "max-age=3600",
      "X-Content-Type-Options": "nosniff",
    });
    response.end(drawTile(Number(z), Number(x), Number(y)));
  };
}
