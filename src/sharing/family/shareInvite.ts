import { showToast } from "../../state/toast";
import type { Family, FamilyInvite } from "../../sync/calls/families";
import { share } from "../useShare";

const copiedText = "Odkaz na pozvánku zkopírován";

export async function shareInvite(family: Family, { url }: FamilyInvite): Promise<void> {
  const text = `Připoj se ke mně v Zelvio — rodina ${family.name}`.trim();
  const outcome = await share({ title: "Pozvánka do rodiny", text, url });
  if (outcome === "copied") showToast(copiedText);
  if (outcome === "failed") showToast("Odkaz se nepovedlo sdílet");
}

/** Falls back to the share sheet where the clipboard is unavailable. */
export async function copyInvite(family: Family, invite: FamilyInvite): Promise<void> {
  try {
    await navigator.clipboard.writeText(invite.url);
    showToast(copiedText);
  } catch {
    await shareInvite(family, invite);
  }
}
