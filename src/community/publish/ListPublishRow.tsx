/*
 * Shows in a switch row whether a list is published, and leads to the publish sheet on a toggle
 * instead of changing anything itself.
 */
import { SwitchRow } from "../../shell/controls/SettingsRow";
import { GlobeIcon } from "../../shell/icons";
import { navigation } from "../../shell/navigation/useNavigation";
import type { ShoppingList } from "../../state/types";
import { useCommunityPublish } from "./useCommunityPublish";

/** The list menu's switch. It only shows the state; the publish sheet changes it. */
export function ListPublishRow({ list }: { list: ShoppingList }) {
  const { isPublished, isOutdated } = useCommunityPublish(list);
  // An outdated copy matters while the list is public; otherwise the row offers the first
  // publication.
  const isBehind = isPublished && isOutdated;
  return (
    <SwitchRow
      icon={<GlobeIcon />}
      label={isBehind ? "Publikovat znovu" : "Zveřejnit v Komunitě"}
      hint={isBehind && "Venku je starší verze"}
      on={isPublished}
      onToggle={() => navigation.replaceSheet("listPublish", { id: list.id })}
    />
  );
}
