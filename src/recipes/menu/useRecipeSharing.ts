/*
 * Shares a recipe by public link or with the user's families. Both hooks send their work through
 * useSharingRequest, which asks mayShare first and passes a failure text along with the request.
 * The server is called before the device records a family share, so the switches follow what has
 * been accepted.
 */
import { mayShare, signInToShareText } from "../../sharing/mayShare";
import { useOneRequest } from "../../sharing/useOneRequest";
import { publicLink, useShare } from "../../sharing/useShare";
import { isSharedWithFamily, serverIdOf } from "../../state/listModel/listRecords";
import { showToast } from "../../state/toast";
import type { Recipe } from "../../state/types";
import type { Family } from "../../sync/calls/families";
import { generateRecipeShareLink, shareRecipeWithFamily } from "../../sync/calls/shareLinks";
import { useMyFamilies } from "../../sync/useMyFamilies";
import { recipeOperations } from "../recipeOperations";

const familyFailure = "Sdílení s rodinou se nepovedlo";

/** One sharing request at a time. It runs to its end even when its menu has closed. */
function useSharingRequest(recipe: Recipe, failureText: string) {
  const { busy, run } = useOneRequest();
  return {
    busy,
    // If mayShare refuses, run isn't called and the request never starts.
    run: (request: () => Promise<void>) => mayShare("recipes", recipe) && run(failureText, request),
  };
}

export function useRecipeShareLink(recipe: Recipe) {
  const { share } = useShare();
  const { busy, run } = useSharingRequest(recipe, "Sdílení se nepovedlo");
  // The callback runs once the link exists and before it is handed over. If creating the link
  // fails, the callback is skipped and the menu stays open.
  const shareRecipe = (onLinkReady?: () => void) =>
    run(async () => {
      const url = publicLink(`/r/${await generateRecipeShareLink(serverIdOf(recipe))}`);
      onLinkReady?.();
      const outcome = await share({ title: recipe.name, text: "Recept v Zelvio", url });
      // For any other outcome the toast shows the address itself, so the link isn't lost.
      const isHandedOver = outcome === "shared" || outcome === "copied";
      showToast(isHandedOver ? "Odkaz ke sdílení je připravený" : url);
    });
  return { shareRecipe, sharing: busy };
}

const withoutFamilyTexts = {
  signedOut: signInToShareText,
  loading: "",
  failed: familyFailure,
  loaded: "Nejdřív si založ rodinu",
};

/** One switch for each of the user's families, or a single one that says why there are none. */
export function useFamilySwitches(recipe: Recipe) {
  // The families are enabled just for the user's own recipe, since a recipe from someone else
  // shows no family switches.
  const { status, families } = useMyFamilies({ enabled: !recipe.sharedBy });
  const { busy, run } = useSharingRequest(recipe, familyFailure);

  const setShared = ({ id, name }: Family, shared: boolean) =>
    run(async () => {
      // This must come first: if it rejects, recordFamilyShare isn't reached and the switch keeps
      // its old position.
      await shareRecipeWithFamily(serverIdOf(recipe), id, shared);
      recipeOperations.recordFamilyShare(recipe.id, id, shared);
      showToast(shared ? `Sdíleno s ${name}` : `Sdílení s ${name} zrušeno`);
    });

  const switches = families.map((family) => ({
    key: String(family.id),
    label: `Sdílet s ${family.name}`,
    on: isSharedWithFamily(recipe, family.id),
    disabled: busy,
    onToggle: (on: boolean) => void setShared(family, on),
  }));
  // Stands in when the list of families is empty. It never turns on; a tap shows the text for the
  // current status, and it is disabled during loading.
  const placeholder = {
    key: "none",
    label: "Sdílet s rodinou",
    on: false,
    disabled: status === "loading",
    onToggle: (_on: boolean) => showToast(withoutFamilyTexts[status]),
  };
  return { switches: switches.length ? switches : [placeholder], busy };
}
