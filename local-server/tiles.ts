import type { ServerResponse } from "node:http";

export const tilePath = /^\/tiles\/(\d{1,2})\/(\d{1,7})\/(\d{1,7})\.png$/;

export const openStreetMapTiles = "https://tile.openstreetmap.org/{z}/{x}/{y}.png";

/** Redirects to the real tile when a URL is set; otherwise draws a numbered grid. */
export function sendTile(path: string, realTiles: string | undefined, response: ServerResponse) {
  const [, z = "", x = "", y = ""] = tilePath.exec(path) ?? [];
  if (realTiles) {
    const Location = realTiles.replace("{z}", z).replace("{x}", x).replace("{y}", y);
    response.writeHead(302, { Location, "Cache-Control": "no-store" }).end();
    return;
  }
  response.writeHead(200, {
    "Content-Type": "image/svg+xml",
    "Cache-Control": "max-age=3600",
    "X-Content-Type-Options": "nosniff",
  });
  response.end(`<svg xmlns="http://www.w3.org/2000/svg" width="256" height="256">
<rect width="256" height="256" fill="#ece8df"/>
<path d="M64 0v256M192 0v256M0 64h256M0 192h256" stroke="#faf8f4" stroke-width="6"/>
<text x="128" y="132" text-anchor="middle" font-family="sans-serif" font-size="10" fill="#a9a294">${z}/${x}/${y}</text>
</svg>`);
}
