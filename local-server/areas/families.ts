/*
 * Keeps families, their members and the invitations through which others join. The operations
 * first settle whether the caller may act, as owner, member or holder of a code, and then change
 * the rows; replies with a family go through `familyDto`, which shows invitations to the owner
 * only. Pending invitations hold seats: `GenerateInvite` counts them with the members, so
 * `AcceptInvite` swaps one for a member without counting again. Whoever leaves also has their
 * lists, recipes and map shares taken out of the family, and that happens in the same
 * `announcingAccess` call as the membership change.
 */
import { randomInt } from "node:crypto";
import { z } from "zod";
import { owned, type Shared } from "../access.ts";
import type { Database, Table } from "../database.ts";
import { id, text } from "../fields.ts";
import { announcingAccess } from "../listEvents.ts";
import { type Area, type Context, operation } from "../operation.ts";
import { accounts } from "../records/accounts.ts";
import { type Family, families, type Invite, invites } from "../records/families.ts";
import { lists } from "../records/lists.ts";
import { mapShares } from "../records/places.ts";
import { recipes } from "../records/recipes.ts";
import { forbidden, found, Refusal } from "../refusal.ts";

const memberLimit = 5;
const familyLimit = 3;
const maxNameLength = 40;
/**
 * Seven days in milliseconds, 604,800,000.
 */
const inviteLifetimeMs = 7 * 86_400_000;
/** Codes are read out and typed, so 0, O, 1 and I are left out. */
const codeAlphabet = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";

/**
 * Finds joined families as well as founded ones, because a founder is stored among the members
 * too.
 */
function familiesOf(db: Database, userId: string): Family[] {
  return families(db)
    .all()
    .filter((family) => family.memberUserIds.includes(userId));
}

const ownFamily = (context: Context, familyId: number) =>
  owned(context, families(context.db).get(familyId));

/**
 * A member id without an account is skipped here, so this can return fewer people than
 * `memberUserIds` holds. Seats are therefore counted on the ids.
 */
const membersOf = (db: Database, { memberUserIds }: Family) =>
  memberUserIds.flatMap((userId) => accounts(db).find("userId", userId) ?? []);

/**
 * An invitation is over at the very moment it expires. Expired rows may stay in the table, so
 * readers have to filter them out with this.
 */
const isPending = (invite: Invite) => Date.parse(invite.expiresAt) > Date.now();

const pendingInvites = (db: Database, family: Family) =>
  invites(db).where("familyId", family.id).filter(isPending);

function inviteDto({ origin }: Context, { id, email, code, expiresAt }: Invite) {
  return { id, email, code, expiresAt, url: `${origin}/f/${code}` };
}

function familyDto(context: Context, family: Family) {
  const { db, caller, isPreview } = context;
  const isOwner = family.ownerUserId === caller.userId;
  // A code lets its reader join, so a preview gets none.
  const pending = isOwner && !isPreview ? pendingInvites(db, family) : [];
  return {
    id: family.id,
    name: family.name,
    isOwner,
    memberLimit,
    members: membersOf(db, family).map(({ userId, name, email }) => ({
      userId,
      name,
      email,
      isOwner: userId === family.ownerUserId,
    })),
    invites: pending.map((invite) => inviteDto(context, invite)),
  };
}

/**
 * Expects a name that `named` has already trimmed, so one made of spaces arrives empty and is
 * refused. A name of 40 characters passes and one of 41 doesn't.
 */
function checkedName(name: string): string {
  if (!name) throw new Refusal(400, "Zadej název rodiny.");
  if (name.length <= maxNameLength) return name;
  throw new Refusal(400, `Název rodiny může mít nejvýš ${maxNameLength} znaků.`);
}

/**
 * Founded and joined families count alike: a caller in two may add a third, and a caller in three
 * is refused.
 */
function checkFamilyLimit({ db, caller }: Context): void {
  if (familiesOf(db, caller.userId).length < familyLimit) return;
  throw new Refusal(400, `Víc než ${familyLimit} rodiny naráz mít nejde.`);
}

/** People type a code in lower case, with spaces, or without its hyphen. */
function normalizedCode(typed: string): string {
  // "abcd efgh" and "ABCDEFGH" both become "ABCD-EFGH", the form that `newInvite` stores. Input
  // that is too short, such as "abc", becomes "ABC-" and matches no generated code.
  const characters = typed.toUpperCase().replace(/[\s-]/g, "");
  return `${characters.slice(0, 4)}-${characters.slice(4)}`;
}

/**
 * Builds the row without saving it, so that the caller can either add it or write it over an
 * earlier invitation.
 */
function newInvite(familyId: number, email: string | null) {
  const group = () =>
    Array.from({ length: 4 }, () => codeAlphabet[randomInt(codeAlphabet.length)]).join("");
  const expiresAt = new Date(Date.now() + inviteLifetimeMs).toISOString();
  return { familyId, email, code: `${group()}-${group()}`, expiresAt };
}

/** Takes the family off the records of these users, so that rejoining doesn't share them again. */
function unshare(db: Database, familyId: number, ownerUserIds: string[]): void {
  const tables: Pick<Table<Shared, "ownerUserId">, "where" | "update">[] = [
    lists(db),
    recipes(db),
    mapShares(db),
  ];
  // Only records owned by the given users are touched; what the remaining members share with the
  // family stays shared.
  for (const table of tables) {
    for (const record of ownerUserIds.flatMap((userId) => table.where("ownerUserId", userId))) {
      if (!record.familyIds.includes(familyId)) continue;
      // Other families keep their access: `[2, 5]` without family 5 becomes `[2]`.
      table.update(record.id, { familyIds: record.familyIds.filter((id) => id !== familyId) });
    }
  }
}

/**
 * Doesn't check who is calling. `RemoveFamilyMember` passes a family that went through
 * `ownFamily`, and `LeaveFamily` passes the caller's own id after checking membership.
 */
function removeMember(context: Context, family: Family, userId: string): void {
  // The founder has to stay a member, since the family's owner field would otherwise name someone
  // outside it.
  if (userId === family.ownerUserId) {
    throw new Refusal(400, "Zakladatel z rodiny odejít nemůže, může ji jen zrušit.");
  }
  announcingAccess(context, () => {
    const memberUserIds = family.memberUserIds.filter((member) => member !== userId);
    families(context.db).update(family.id, { memberUserIds });
    unshare(context.db, family.id, [userId]);
  });
}

const named = z.object({ name: text.trim() });

export const familyArea: Area = {
  name: "families",
  operations: {
    GetMyFamilies: operation({}, (_, context) => ({
      families: familiesOf(context.db, context.caller.userId).map((family) =>
        familyDto(context, family),
      ),
      familyLimit,
    })),

    CreateFamily: operation({ model: named }, ({ model }, context) => {
      const { userId } = context.caller;
      checkFamilyLimit(context);
      // The founder goes into the member list at once, or `familiesOf` would not find the new
      // family.
      const row = { name: checkedName(model.name), ownerUserId: userId, memberUserIds: [userId] };
      return { family: familyDto(context, families(context.db).add(row)) };
    }),

    RenameFamily: operation({ familyId: id, model: named }, ({ familyId, model }, context) => {
      // Called for its check alone: the result is unused, and the update below is given nothing
      // about the caller.
      ownFamily(context, familyId);
      const renamed = families(context.db).update(familyId, { name: checkedName(model.name) });
      return { family: familyDto(context, renamed) };
    }),

    DeleteFamily: operation({ familyId: id }, ({ familyId }, context) => {
      // The member ids are read before the row is removed, because `unshare` needs them
      // afterwards.
      const { memberUserIds } = ownFamily(context, familyId);
      announcingAccess(context, () => {
        families(context.db).remove(familyId);
        unshare(context.db, familyId, memberUserIds);
      });
    }),

    GenerateInvite: operation(
      { familyId: id, model: z.object({ email: z.string().trim().max(254).nullish() }) },
      ({ familyId, model }, context) => {
        const { db } = context;
        const family = ownFamily(context, familyId);
        // A missing or blank address becomes null, which makes an open invitation for whoever gets
        // the code.
        const email = model.email?.toLowerCase() || null;
        // Fits both accounts and invitations. With a null address it matches nobody, so open
        // invitations never replace one another and each gets its own row.
        const isInvited = (person: { email: string | null }) =>
          email !== null && person.email?.toLowerCase() === email;
        if (membersOf(db, family).some(isInvited)) {
          throw new Refusal(400, "Tenhle člověk už v rodině je.");
        }
        // A second invitation to an address takes the place of the first.
        const earlier = invites(db).where("familyId", familyId).find(isInvited);
        // The invitation about to be replaced is left out, so renewing it needs no extra seat.
        // With three members and one other pending invitation, 3 + 1 is below 5 and it goes
        // through; with four members it is refused.
        const others = pendingInvites(db, family).filter(({ id }) => id !== earlier?.id);
        if (family.memberUserIds.length + others.length >= memberLimit) {
          throw new Refusal(400, "Rodina je plná.");
        }
        const row = newInvite(familyId, email);
        // Overwriting the row also replaces its code and expiry, so the earlier code stops
        // working. An expired invitation to the same address is revived this way too.
        const invite = earlier ? invites(db).update(earlier.id, row) : invites(db).add(row);
        // This server sends no e-mail. The app then asks the user to pass the link on.
        return { invite: inviteDto(context, invite), emailSent: false };
      },
    ),

    CancelInvite: operation({ inviteId: id }, ({ inviteId }, context) => {
      // The request names only the invitation, so the family to check is taken from its row,
      // before that row is removed.
      ownFamily(context, found(invites(context.db).get(inviteId)).familyId);
      invites(context.db).remove(inviteId);
    }),

    AcceptInvite: operation({ model: z.object({ code: text }) }, ({ model }, context) => {
      const { db, caller } = context;
      const invite = invites(db).find("code", normalizedCode(model.code));
      if (!invite || !isPending(invite)) throw new Refusal(404, "Kód pozvánky neplatí.");
      const family = found(families(db).get(invite.familyId));
      // A member who tries the link out doesn't use it up.
      if (family.memberUserIds.includes(caller.userId))
        return { family: familyDto(context, family) };
      // Comes after the membership test, so a member who is at the limit can still open the link,
      // and before the removal, so a refused caller leaves the invitation usable.
      checkFamilyLimit(context);
      invites(db).remove(invite.id);
      const joined = announcingAccess(context, () =>
        families(db).update(family.id, { memberUserIds: [...family.memberUserIds, caller.userId] }),
      );
      return { family: familyDto(context, joined) };
    }),

    RemoveFamilyMember: operation({ familyId: id, userId: text }, ({ familyId, userId }, context) =>
      removeMember(context, ownFamily(context, familyId), userId),
    ),

    LeaveFamily: operation({ familyId: id }, ({ familyId }, context) => {
      const family = found(families(context.db).get(familyId));
      // Membership is enough here, where the other operations on a given family ask for its owner.
      // A founder passes this test and is then refused by `removeMember`.
      if (!family.memberUserIds.includes(context.caller.userId)) throw forbidden();
      removeMember(context, family, context.caller.userId);
    }),
  },
  samples(db) {
    for (const family of families(db).all()) {
      invites(db).add(newInvite(family.id, "babicka@example.cz"));
    }
  },
};
