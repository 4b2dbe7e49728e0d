/*
 * Runs the account operations against a backend in the same process: the rules for user names, the
 * right to choose AI tiers, and what the deletion of an account leaves behind. The tests act as
 * different sample users and look into the tables where a reply doesn't show enough.
 */
import { afterEach, beforeEach, expect, it } from "vitest";
import { type Backend, createBackend } from "../backend.ts";
import { families } from "../records/families.ts";
import { lists } from "../records/lists.ts";
import { userNames } from "../records/userNames.ts";
import { addSamples } from "../samples.ts";

let backend: Backend;
// A new backend for each test keeps renamed and deleted users from reaching the next one.
beforeEach(() => {
  backend = createBackend();
  addSamples(backend.db);
});
afterEach(() => backend.close());

const call = (userId: string, name: string, body = {}) =>
  backend.call({ userId }, `/api/account/${name}`, body);
const rename = (userId: string, userName: string) => call(userId, "UpdateMyUserName", { userName });

// The name of 33 letters is one over the limit, and the padded "ZELVIO" shows that spaces and
// capitals don't get round the reserved names.
it.each([
  [" ", "je povinné"],
  ["ab", "aspoň 3 znaky"],
  ["a".repeat(33), "nejvýš 32 znaků"],
  ["ab!", "jen písmena a-z"],
  ["tomáš", "jen písmena a-z"],
  [" ZELVIO ", "rezervované"],
])("refuses the user name %j", (userName, text) => {
  expect(rename("u3", userName)).toEqual({
    status: 400,
    body: { message: expect.stringContaining(text) },
  });
});

it("gives a user name to one user in any case, and keeps a locked one", () => {
  expect(rename("u3", " Petr.S ").body).toEqual({ userName: "Petr.S", isLocked: false });
  expect(rename("u4", "petr.s").status).toBe(409);
  // The holder may change the case of their own name; the same spelling was refused to u4 just
  // before.
  expect(rename("u3", "petr.s").status).toBe(200);
  const names = userNames(backend.db);
  // Locked directly in the table, because UpdateMyUserName itself stores names as unlocked.
  names.update(names.find("userId", "u3")!.id, { isLocked: true });
  expect(rename("u3", "jiny").status).toBe(409);
  expect(call("u3", "GetMyUserName").body).toEqual({ userName: "petr.s", isLocked: true });
});

it("lets only an entitled user choose AI tiers", () => {
  const model = { audioTier: "quality", visionTier: "economy" };
  // The refusal comes from the missing tiers row of u2; the samples give one to u1.
  expect(call("u2", "UpdateMyAiModels", { model }).status).toBe(403);
  call("u1", "UpdateMyAiModels", { model });
  expect(call("u1", "GetMyAiModels").body).toMatchObject({ aiModels: model });
});

it("deleting the founder removes their records and family, and tells its members", () => {
  const events: string[] = [];
  // Subscribed before the deletion, or the event would be missed.
  backend.subscribe("u2", (event) => events.push(event));
  expect(call("u1", "DeleteMyAccount").status).toBe(204);
  expect(call("u1", "GetMyUserName").status).toBe(401);
  expect(lists(backend.db).where("ownerUserId", "u1")).toEqual([]);
  expect(families(backend.db).get(1)).toBeUndefined();
  expect(events).toContain("list.deleted");
});

it("deleting a member leaves the family to the others", () => {
  call("u2", "DeleteMyAccount");
  expect(families(backend.db).get(1)?.memberUserIds).toEqual(["u1"]);
});
