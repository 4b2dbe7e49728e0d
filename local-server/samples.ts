import { householdOn, people, tripList } from "../dev/household.ts";
import type { AppState, AuthUser } from "../src/state/types.ts";
import { newToken } from "./access.ts";
import { areas } from "./areas/index.ts";
import { type Database, inTransaction } from "./database.ts";
import { importState } from "./importState.ts";
import { type Account, accounts, addAccount } from "./records/accounts.ts";
import { families } from "./records/families.ts";

/**
 * Adds the sample people, and `household` as the records of its signed-in user. Does nothing in a
 * database that has any account: the samples come with fixed ids.
 */
export function addSamples(db: Database, household: AppState = householdOn(new Date())): void {
  if (accounts(db).all().length > 0) return;
  inTransaction(db, () => {
    const user = household.auth.user ?? people.jana;
    const account = addPerson(db, user);
    const others = household.sharedUsers.map(({ userId, ...user }) => ({ sub: userId, ...user }));
    for (const person of [...Object.values(people), ...others]) {
      if (accounts(db).find("userId", person.sub)) continue;
      addPerson(db, { ...person, ...others.find(({ sub }) => sub === person.sub) });
    }
    accounts(db).update(account.id, { previewToken: newToken() });
    // A household that shares with nobody has no family yet.
    if (others.some(({ sub }) => sub === people.tomas.sub)) {
      const memberUserIds = [account.userId, people.tomas.sub];
      families(db).add({ name: "Novákovi", ownerUserId: account.userId, memberUserIds }, 1);
    }
    importState(db, household, account);
    for (const area of areas) area.samples?.(db, household);
  });
}

/** The samples of a server that people use by hand: there, Jana has also published a list. */
export function addDemoSamples(db: Database, household = householdOn(new Date())): void {
  addSamples(db, { ...household, lists: [...household.lists, { ...tripList, isPublished: true }] });
}

function addPerson(db: Database, user: AuthUser): Account {
  const { sub: userId = people.jana.sub, name = userId, email = `${userId}@example.cz` } = user;
  return addAccount(db, {
    userId,
    name,
    email,
    gender: user.gender === "female" || user.gender === "male" ? user.gender : null,
    avatar: user.avatar ?? null,
    isSample: true,
    isAdmin: userId === people.operator.sub,
  });
}
