import { beforeEach, expect, it } from "vitest";
import {
  clearRouteHistory,
  previousRoute,
  pushRouteHistory,
  replaceRouteHistoryTop,
} from "./routeHistory";

beforeEach(clearRouteHistory);

/** Drains the history, newest first. */
function unwind(): string[] {
  const pages: string[] = [];
  for (let page = previousRoute(); page; page = previousRoute()) {
    pages.push(page);
    pushRouteHistory(page);
  }
  return pages;
}

it("grows with new pages and shrinks on the way back", () => {
  for (const page of ["/a", "/b", "/b", "/c", "/b"]) pushRouteHistory(page);
  expect(unwind()).toEqual(["/a"]);
});

it("keeps the last fifty pages", () => {
  for (let page = 1; page <= 51; page += 1) pushRouteHistory(`/${page}`);
  const below = unwind();
  expect([below.length, below.at(-1)]).toEqual([49, "/2"]);
});

it("replacing the top pops it if the target is the entry below, and swaps it otherwise", () => {
  for (const page of ["/a", "/b", "/c"]) pushRouteHistory(page);
  replaceRouteHistoryTop("/b");
  pushRouteHistory("/b");
  expect(previousRoute()).toBe("/a");
  replaceRouteHistoryTop("/d");
  pushRouteHistory("/d");
  expect(previousRoute()).toBe("/a");
});
