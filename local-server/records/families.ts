import { ofAccount, type Stored, table } from "../database.ts";

interface FamilyRow {
  name: string;
  /** The founder. */
  ownerUserId: string;
  /** In the order of joining, the founder first. */
  memberUserIds: string[];
}

export type Family = Stored<FamilyRow>;

export const families = table<FamilyRow>()("families", { ownerUserId: ofAccount });

interface InviteRow {
  familyId: number;
  email: string | null;
  code: string;
  expiresAt: string;
}

export type Invite = Stored<InviteRow>;

export const invites = table<InviteRow>()("invites", {
  familyId: { references: "families" },
  code: "unique",
});
