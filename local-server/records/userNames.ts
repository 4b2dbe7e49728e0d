import { ofAccount, table } from "../database.ts";

interface UserNameRow {
  userId: string;
  /** Shown with the user's publications in the community. */
  userName: string;
  /** Two names must differ in more than their case. */
  lowerCased: string;
  /** Set by the first publication, and never cleared. */
  isLocked: boolean;
}

export const userNames = table<UserNameRow>()("userNames", {
  userId: ofAccount,
  lowerCased: "unique",
});
