/*
 * Handles the user name, the AI tiers and the deletion of the caller's account. User names and
 * tiers live in tables of their own, with at most one row expected per user, and a missing row has
 * a meaning: no name yet, or no right to choose tiers. Updates answer with the same reply as the
 * matching read, built from the tables after the change.
 */
import { z } from "zod";
import { people } from "../../dev/household.ts";
import { validateUserName } from "../../src/settings/profile/userName.ts";
import { ofAccount, table, upsert } from "../database.ts";
import { announcingAccess } from "../listEvents.ts";
import { type Area, type Context, operation } from "../operation.ts";
import { accounts } from "../records/accounts.ts";
import { families } from "../records/families.ts";
import { userNames } from "../records/userNames.ts";
import { forbidden, Refusal } from "../refusal.ts";

const tier = z.enum(["quality", "economy"]);
const tiersModel = z.object({ audioTier: tier, visionTier: tier });

/** Only users with a row may choose. The choice is kept, but this server has no model to switch. */
const aiTiers = table<z.output<typeof tiersModel> & { userId: string }>()("aiTiers", {
  userId: ofAccount,
});

/**
 * A user without a row still gets "quality" for both tiers, but with both permissions false.
 */
function aiModelsDto({ db, caller }: Context) {
  const row = aiTiers(db).find("userId", caller.userId);
  const { audioTier = "quality", visionTier = "quality" } = row ?? {};
  const canChoose = row !== undefined;
  return {
    aiModels: { audioTier, visionTier, canChooseAudio: canChoose, canChooseVision: canChoose },
  };
}

function userNameDto({ db, caller }: Context) {
  const row = userNames(db).find("userId", caller.userId);
  return { userName: row?.userName ?? null, isLocked: row?.isLocked ?? false };
}

export const accountSettings: Area = {
  name: "account",
  operations: {
    GetMyUserName: operation({}, (_, context) => userNameDto(context)),

    UpdateMyUserName: operation({ userName: z.string().trim() }, ({ userName }, context) => {
      const { userId } = context.caller;
      const names = userNames(context.db);
      // The name arrives trimmed, so one made of spaces is checked as an empty one.
      const problem = validateUserName(userName);
      if (problem) throw new Refusal(400, problem);
      // Checked before the upsert below, which writes isLocked as false and would otherwise unlock
      // the name.
      if (names.find("userId", userId)?.isLocked) {
        throw new Refusal(409, "Po publikaci v Komunitě už uživatelské jméno nejde změnit.");
      }
      const lowerCased = userName.toLowerCase();
      // Compared in lower case, so "Petr.S" also blocks "petr.s" for others. The caller's own row
      // is no obstacle.
      const holder = names.find("lowerCased", lowerCased);
      if (holder && holder.userId !== userId) {
        throw new Refusal(409, "Tohle uživatelské jméno už někdo má. Zkus jiné.");
      }
      upsert(names, "userId", { userId, userName, lowerCased, isLocked: false });
      return userNameDto(context);
    }),

    GetMyAiModels: operation({}, (_, context) => aiModelsDto(context)),

    UpdateMyAiModels: operation({ model: tiersModel }, ({ model }, context) => {
      const row = aiTiers(context.db).find("userId", context.caller.userId);
      // The row is the permission itself, so this operation updates one but must not add it.
      if (!row) throw forbidden();
      aiTiers(context.db).update(row.id, model);
      return aiModelsDto(context);
    }),

    DeleteMyAccount: operation({}, (_, context) => {
      const { db, caller } = context;
      // The removal and the changes to families belong in one callback, as both change who sees
      // which lists.
      announcingAccess(context, () => {
        // The user's records and the family that they founded go by cascade.
        accounts(db).remove(caller.id);
        // Families founded by the caller are gone by now, so the loop meets just those of other
        // founders, which go on without this member.
        for (const { id, memberUserIds } of families(db).all()) {
          if (!memberUserIds.includes(caller.userId)) continue;
          families(db).update(id, {
            memberUserIds: memberUserIds.filter((member) => member !== caller.userId),
          });
        }
      });
    }),
  },
  samples(db) {
    // Gives Jana the right to choose.
    aiTiers(db).add({ userId: people.jana.sub, audioTier: "quality", visionTier: "quality" });
  },
};
