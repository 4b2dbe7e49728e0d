import { Unlink } from "lucide-react";
import type { askToConfirm } from "../shell/askToConfirm";
import { SettingsRow, SwitchRow } from "../shell/controls/SettingsRow";
import { CommunityIcon } from "../shell/icons";
import { isSharedWithFamily } from "../state/listModel/listRecords";
import type { ShoppingList } from "../state/types";
import { useMyFamilies } from "../sync/useMyFamilies";
import { familyListSharing } from "./familyListSharing";
import { useListShare } from "./useListShare";

interface ListSharingRowsProps {
  list: ShoppingList;
  ask: typeof askToConfirm;
}

/** The rows of an own list's menu: a switch for each family, and revoking its link. */
export function ListSharingRows({ list, ask }: ListSharingRowsProps) {
  const { families } = useMyFamilies();
  const { revokeShareLink } = useListShare();

  const revoke = async () => {
    const familyNote = list.familyIds?.length
      ? " Rodina, které je košík nasdílený, ho uvidí dál."
      : "";
    const confirmed = await ask({
      title: "Zrušit sdílení odkazem",
      text: `Dosavadní odkaz na košík „${list.name}“ přestane platit a kdo košík přes něj přijal, ho už neuvidí.${familyNote} Při dalším sdílení vznikne nový odkaz.`,
      cancel: "Ponechat",
      confirm: "Zrušit sdílení",
      deletes: true,
    });
    if (confirmed) await revokeShareLink(list);
  };

  return (
    <>
      {families.map((family) => (
        <SwitchRow
          key={family.id}
          icon={<CommunityIcon />}
          label={`Sdílet s ${family.name}`}
          on={isSharedWithFamily(list, family.id)}
          onToggle={(on) => familyListSharing.setSharedWithFamily(list, family, on)}
        />
      ))}
      {families.length === 0 && (
        <SwitchRow
          icon={<CommunityIcon />}
          label="Sdílet s rodinou"
          on={false}
          onToggle={() => familyListSharing.shareWithMyFamily(list)}
        />
      )}
      {list.hasShareLink && (
        <SettingsRow icon={<Unlink />} label="Zrušit sdílení odkazem" onClick={revoke} />
      )}
    </>
  );
}
