import type { Database } from "../database.ts";
import { type Area, type Context, operation } from "../operation.ts";
import { accounts } from "../records/accounts.ts";
import { type Family, families, invites } from "../records/families.ts";

const memberLimit = 5;
const familyLimit = 3;

function familiesOf(db: Database, userId: string): Family[] {
  return families(db)
    .all()
    .filter((family) => family.memberUserIds.includes(userId));
}

function familyDto({ db, caller, origin, isPreview }: Context, family: Family) {
  const isOwner = family.ownerUserId === caller.userId;
  // A code lets its reader join, so a preview gets none.
  const pending = isOwner && !isPreview ? invites(db).where("familyId", family.id) : [];
  return {
    id: family.id,
    name: family.name,
    isOwner,
    memberLimit,
    members: family.memberUserIds
      .flatMap((userId) => accounts(db).find("userId", userId) ?? [])
      .map(({ userId, name, email }) => ({
        userId,
        name,
        email,
        isOwner: userId === family.ownerUserId,
      })),
    invites: pending
      .filter((invite) => Date.parse(invite.expiresAt) > Date.now())
      .map(({ id, email, code, expiresAt }) => ({
        id,
        email,
        code,
        expiresAt,
        url: `${origin}/f/${code}`,
      })),
  };
}

export const myFamilies: Area = {
  name: "families",
  operations: {
    GetMyFamilies: operation({}, (_, context) => ({
      families: familiesOf(context.db, context.caller.userId).map((family) =>
        familyDto(context, family),
      ),
      familyLimit,
    })),
  },
};
