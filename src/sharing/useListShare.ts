import { navigation } from "../shell/navigation/useNavigation";
import { appStateAtom, appStore } from "../state/appState";
import { serverIdOf, updateListOrBasket } from "../state/listModel/listRecords";
import { showToast } from "../state/toast";
import type { ShoppingList } from "../state/types";
import { serverStatus } from "../sync/apiErrors";
import { generateListShareLink, revokeListShareLink } from "../sync/calls/shareLinks";
import { mergeSharedUsers, sharedUserFromDto } from "../sync/mappers";
import { mayShare } from "./mayShare";
import { shareLinkPath } from "./pendingLinks";
import { offerShareSheet, publicLink } from "./useShare";

const invitation = "Nákupní seznam v Zelvio — můžeš ho prohlédnout i bez přihlášení";

async function shareList(list: ShoppingList): Promise<void> {
  if (!mayShare("lists", list)) return;
  try {
    const url = publicLink(shareLinkPath(await generateListShareLink(serverIdOf(list))));
    appStore.set(appStateAtom, (state) =>
      updateListOrBasket(state, list.id, (found) => ({ ...found, hasShareLink: true })),
    );
    if (!(await offerShareSheet({ title: list.name, text: invitation, url }))) {
      navigation.navigate("shareList", { id: list.id, url });
    }
  } catch (error) {
    // The menu offers it for lists of others too.
    const isRefused = serverStatus(error) === 403;
    showToast(isRefused ? "Odkaz může poslat jen vlastník" : "Sdílení se nepovedlo");
  }
}

async function revokeShareLink(list: ShoppingList): Promise<void> {
  const serverId = serverIdOf(list);
  if (!serverId) return;
  try {
    const { shoppingList: left, users } = await revokeListShareLink(serverId);
    appStore.set(appStateAtom, (state) => ({
      ...updateListOrBasket(state, list.id, (found) => ({
        ...found,
        hasShareLink: false,
        isShared: Boolean(left ? left.isShared : found.familyIds?.length),
        sharedUserIds: left?.sharedWithUserIds ?? found.sharedUserIds,
      })),
      sharedUsers: mergeSharedUsers(state.sharedUsers, users?.map(sharedUserFromDto)),
    }));
    showToast("Sdílení odkazem zrušeno — odkaz už neplatí");
  } catch {
    showToast("Zrušení sdílení se nepovedlo");
  }
}

export const listShare = { shareList, revokeShareLink };

/** Creates and revokes the link by which anybody can open a list. Outcomes are shown as toasts. */
export const useListShare = () => listShare;
