import { expect, it } from "vitest";
import { routeFromPath } from "./routeFromPath";

it.each([
  ["/list/abc/item/x/", "subitems", { id: "abc", itemId: "x" }],
  ["/list/abc/calendar", "cartCalendar", { id: "abc" }],
  ["/list/abc", "detail", { id: "abc" }],
  ["/", "home", undefined],
  ["/stats", undefined, undefined],
])("derives the route of %s", (path, name, params) => {
  const url = `${path}?y=1`;
  const record = routeFromPath(path, url);
  expect(record).toMatchObject({ path, url });
  expect([record?.name, record?.route?.name, record?.params]).toEqual([name, name, params]);
});
