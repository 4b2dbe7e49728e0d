// @vitest-environment node
import { once } from "node:events";
import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { expect, it, onTestFinished, vi } from "vitest";
import { startServer } from "../server";
import { drawTile } from "./drawTile";

/** The lines of a tile that cross its left or right edge, in pixels of the whole map. */
function linesAcross(edge: "left" | "right", zoom: number, x: number, y: number): string[] {
  const edgeAt = edge === "left" ? 0 : 256;
  const strokes = drawTile(zoom, x, y).matchAll(/stroke="(\S+)" stroke-width="(\S+)" d="([^"]+)"/g);
  return [...strokes].flatMap(([, color, width, path = ""]) => {
    let pen: readonly [number, number] = [0, 0];
    return [...path.matchAll(/([Ml])(-?\d+),?(-?\d+)/g)].flatMap(([, command, first, second]) => {
      const [fromX, fromY] = pen;
      const isMove = command === "M";
      pen = [Number(first) + (isMove ? 0 : fromX), Number(second) + (isMove ? 0 : fromY)];
      const crosses = fromX < edgeAt !== pen[0] < edgeAt;
      const isInside = [fromY, pen[1]].every((at) => at > 0 && at < 256);
      if (isMove || !crosses || !isInside) return [];
      return `${color} ${width} ${fromX + 256 * x},${fromY} ${pen[0] + 256 * x},${pen[1]}`;
    });
  });
}

it("draws tiles that join, and stay small", () => {
  let lines = 0;
  for (let zoom = 5; zoom <= 18; zoom++) {
    // Around Olomouc, where the sample household lives.
    const x = Math.floor(0.5479 * 2 ** zoom);
    for (let y = Math.floor(0.3404 * 2 ** zoom) - 3; y < 0.3404 * 2 ** zoom; y++) {
      const crossing = linesAcross("right", zoom, x, y);
      expect(linesAcross("left", zoom, x + 1, y)).toEqual(crossing);
      expect(drawTile(zoom, x, y).length).toBeLessThan(2000);
      lines += crossing.length;
    }
  }
  expect(lines).toBeGreaterThan(50);
});

it("draws tiles while their server can't be reached, and asks it again after a minute", async () => {
  let requests = 0;
  const tileServer = createServer((_, response) => response.end(String(requests++)));
  await once(tileServer.listen(0, "127.0.0.1"), "listening");
  const { port } = tileServer.address() as AddressInfo;
  const tiles = `http://127.0.0.1:${port}/{z}/{x}/{y}.png`;
  const server = await startServer({ root: "public", tiles });
  onTestFinished(server.close);
  vi.useFakeTimers({ toFake: ["Date"] });
  onTestFinished(() => void vi.useRealTimers());
  const getTile = () => fetch(`${server.origin}/tiles/14/8976/5577.png`, { redirect: "manual" });

  const replies = await Promise.all([getTile(), getTile()]);
  expect(replies.map(({ headers }) => headers.get("location"))).toEqual(
    Array(2).fill(`http://127.0.0.1:${port}/14/8976/5577.png`),
  );
  expect(requests).toBe(1);

  tileServer.close().closeAllConnections();
  expect((await getTile()).status).toBe(302);
  vi.advanceTimersByTime(60_000);
  expect((await getTile()).headers.get("content-type")).toBe("image/svg+xml");
});
