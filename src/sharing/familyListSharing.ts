import { appStateAtom, appStore, currentState } from "../state/appState";
import { findList, serverIdOf, updateListOrBasket } from "../state/listModel/listRecords";
import { showToast } from "../state/toast";
import type { ServerId, ShoppingList } from "../state/types";
import { getMyFamilies } from "../sync/calls/families";
import { type ListSharingReply, shareListWithFamily } from "../sync/calls/familySharing";
import { isDomainLocal } from "../sync/deviceOnly";
import { mergeSharedUsers, sharedUserFromDto } from "../sync/mappers";

/* Sharing changes the list on the server directly and queues nothing; the device mirrors the result. */

interface Family {
  id: ServerId;
  name: string;
}

const failedText = "Sdílení s rodinou se nepovedlo";

/** Each operation shows its outcome as a toast and resolves to that text. None rejects. */
export const familyListSharing = {
  setSharedWithFamily: (list: ShoppingList, family: Family, shared: boolean) =>
    ifAllowed(list, () => setShared(list, family, shared)),

  /** For a user with exactly one family. */
  shareWithMyFamily: (list: ShoppingList) =>
    ifAllowed(list, async () => {
      const families = await getMyFamilies().catch(() => null);
      if (!families) return failedText;
      const [family, another] = families;
      if (!family) return "Nejdřív si založ rodinu — dlaždice Rodina na hlavní stránce";
      return another ? "Máš víc rodin — vyber ji v menu košíku" : setShared(list, family, true);
    }),

  unshareFromFamilies: (list: ShoppingList) =>
    ifAllowed(list, async () => {
      if (!(await change(list, null, false))) return failedText;
      const { isShared, hasShareLink } = currentList(list);
      return isShared || hasShareLink ? "Rodina seznam už nevidí" : "Seznam vidíš zase jen ty";
    }),
};

async function ifAllowed(list: ShoppingList, run: () => Promise<string>): Promise<string> {
  const text = refusalOf(list) ?? (await run());
  showToast(text);
  return text;
}

function refusalOf(list: ShoppingList): string | null {
  const { auth, prefs } = currentState();
  if (auth.mode !== "logged") return "Rodina funguje jen s přihlášením";
  if (isDomainLocal(prefs, "lists")) {
    return "Košíky jsou jen v tomto zařízení — sdílet s rodinou nejde";
  }
  return serverIdOf(list) ? null : "Seznam se ještě ukládá na server, zkus to za chvíli";
}

async function setShared(list: ShoppingList, family: Family, shared: boolean): Promise<string> {
  if (!family.id) return "Nevím, které rodině seznam pustit";
  if (!(await change(list, family.id, shared))) return failedText;
  return shared ? `Seznam vidí ${family.name}` : `${family.name} seznam už nevidí`;
}

const currentList = (list: ShoppingList) => findList(currentState(), list.id) ?? list;

/** The changes of one list run one after another, so that a rollback undoes only its own. */
const lastChanges = new Map<string, Promise<boolean>>();

function change(list: ShoppingList, familyId: ServerId, shared: boolean): Promise<boolean> {
  const run = () => changeNow(list, familyId, shared);
  const result = (lastChanges.get(list.id)?.then(run) ?? run()).finally(() => {
    if (lastChanges.get(list.id) === result) lastChanges.delete(list.id);
  });
  lastChanges.set(list.id, result);
  return result;
}

/** Optimistic update, rolled back on failure. No family id means all of them. */
async function changeNow(list: ShoppingList, familyId: ServerId, shared: boolean) {
  const before = currentList(list).familyIds ?? [];
  const others = familyId ? before.filter((id) => String(id) !== String(familyId)) : [];
  const target = shared ? [...others, familyId] : others;
  const setFamilyIds = (familyIds: ServerId[]) =>
    appStore.set(appStateAtom, (state) =>
      updateListOrBasket(state, list.id, (stored) => ({ ...stored, familyIds })),
    );
  setFamilyIds(target);
  try {
    mirror(list.id, target, await shareListWithFamily(serverIdOf(list), familyId, shared));
    return true;
  } catch {
    setFamilyIds(before);
    return false;
  }
}

function mirror(listId: string, target: ServerId[], { shoppingList, users }: ListSharingReply) {
  appStore.set(appStateAtom, (state) => ({
    ...updateListOrBasket(state, listId, (list) => ({
      ...list,
      familyIds: shoppingList?.familyIds ?? target,
      isShared: Boolean(shoppingList ? shoppingList.isShared : target.length || list.sharedBy),
      sharedUserIds: shoppingList?.sharedWithUserIds ?? list.sharedUserIds,
    })),
    sharedUsers: mergeSharedUsers(state.sharedUsers, users?.map(sharedUserFromDto)),
  }));
}
