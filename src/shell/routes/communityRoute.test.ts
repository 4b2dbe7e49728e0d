import { expect, it } from "vitest";
import { communityContextFromRoute } from "./communityRoute";

const list = (id: string, map: boolean) => ({ scope: "basket", id, map });
const catalog = (map: boolean) => ({ scope: "catalog", map });

it.each([
  [{ path: "/community" }, catalog(false)],
  [{ path: "/map", url: "/map?communityCatalog=true" }, catalog(true)],
  [{ path: "/map", query: { communityCatalog: "1" } }, catalog(true)],
  [{ path: "/community/42/" }, list("42", false)],
  [{ path: "/community/a%20b", params: { id: "a b" } }, list("a b", false)],
  [{ path: "/map", url: "/map?lat=50&communityId=42" }, list("42", true)],
  [{ path: "/map", query: { communityId: " " } }, null],
  [{ path: "/community/rules" }, null],
  [{ path: "/community/42/menu" }, null],
  [{ path: "/basket" }, null],
])("finds the community context of %j", (route, context) => {
  expect(communityContextFromRoute(route)).toEqual(context);
});
