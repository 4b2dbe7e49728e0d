import { afterEach, describe, expect, it } from "vitest";
import type { RouteRecord } from "../routes/routeRecord";
import { backTargetPath } from "./backTarget";
import { clearListReturnPath, rememberListReturnPath } from "./listReturnPath";

afterEach(clearListReturnPath);

const route = (name: string, values: Partial<RouteRecord> = {}): RouteRecord => ({
  route: { name },
  ...values,
});

it.each([
  [route("detail", { params: { id: "a" } }), "/"],
  [route("detail", { params: { id: "a" }, query: { from: "trash" } }), "/trash"],
  [route("cartCalendar", { params: { id: "a" } }), "/list/a"],
  [route("mapPlaces", { query: { communityId: "k", listId: "a" } }), "/community/k"],
  [route("mapPlaces", { url: "/map?communityCatalog=1" }), "/community"],
  [route("mapPlaces", { query: { listId: "a" } }), "/list/a"],
  [route("mapPlaces"), undefined],
  [route("settings"), undefined],
  [undefined, undefined],
])("leads from %j back to %s", (page, path) => expect(backTargetPath(page)).toBe(path));

describe("a list", () => {
  const wayBack = (id: string) => backTargetPath(route("detail", { params: { id } }));

  it("leads back to the page that opened it, even via another list", () => {
    rememberListReturnPath(route("baskets", { path: "/baskets", url: "/baskets?q=1" }), "a");
    expect([wayBack("a"), wayBack("b")]).toEqual(["/baskets", "/"]);
    rememberListReturnPath(route("cartCalendar", { path: "/list/a/calendar" }), "b");
    expect([wayBack("a"), wayBack("b")]).toEqual(["/", "/baskets"]);
  });
});
