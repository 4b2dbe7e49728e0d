import { useAtom } from "jotai";
import { Copy, Flag, StickyNote } from "lucide-react";
import { useRef } from "react";
import { copyCommunityList } from "../../community/detail/copyCommunityList";
import { communityShowNotesAtom } from "../../community/showNotes";
import { useCommunityList } from "../../community/useCommunityList";
import {
  communityReportReasons,
  titleWithEmoji,
  withdrawnListNotice,
} from "../../community/vocabulary";
import { askToChoose } from "../../shell/askToChoose";
import { SwitchRow } from "../../shell/controls/SettingsRow";
import { navigation } from "../../shell/navigation/useNavigation";
import { RoutedSheet } from "../../shell/sheets/RoutedSheet";
import "./CommunityMenuPage.css";

export default function CommunityMenuPage({ id }: { id: string }) {
  const { list, loaded, error, report, reporting } = useCommunityList(id);
  const [showNotes, setShowNotes] = useAtom(communityShowNotesAtom);
  const dialogOpen = useRef(false);
  // Guards against a second tap while the new list opens.
  const copyId = useRef<string | null>(null);
  const isReadOnly = list?.isWithdrawn && !list.isMine;

  function copy(): void {
    if (!list || copyId.current) return;
    copyId.current = copyCommunityList(list);
    if (copyId.current) navigation.navigate("detail", { id: copyId.current });
  }

  async function askToReport(closeRoute: () => void): Promise<void> {
    dialogOpen.current = true;
    const reason = await askToChoose(
      {
        title: "Nahlásit seznam",
        text: "Vyber důvod. Nahlášení pomůže udržet Komunitu v pořádku.",
      },
      communityReportReasons,
    );
    dialogOpen.current = false;
    if (!reason) return;
    report(reason);
    closeRoute();
  }

  return (
    <RoutedSheet
      className="community-menu"
      pinKey={`community-menu-${id}`}
      canClose={() => !dialogOpen.current}
    >
      {({ closeRoute }) => (
        <>
          <h2 className="sheet-title">
            {titleWithEmoji(list?.emoji ?? "", list?.title || "Košík")}
          </h2>
          {!list && (
            <p className="sheet-sub">{error ?? (loaded ? "Seznam tu není." : "Načítám…")}</p>
          )}
          {isReadOnly && <p className="sheet-sub">{withdrawnListNotice}</p>}
          {list && !isReadOnly && (
            <button
              type="button"
              className="btn btn--primary btn--wide"
              disabled={!list.places.length}
              onClick={copy}
            >
              <Copy /> Zkopírovat
            </button>
          )}
          {list && (
            <div className="pane row-group">
              <SwitchRow
                icon={<StickyNote />}
                label="Poznámky a AI"
                on={showNotes}
                onToggle={setShowNotes}
              />
            </div>
          )}
          {list && !list.isMine && !list.isWithdrawn && (
            <button
              type="button"
              className="btn btn--danger btn--wide"
              disabled={reporting}
              onClick={() => askToReport(closeRoute)}
            >
              <Flag /> Nahlásit obsah
            </button>
          )}
        </>
      )}
    </RoutedSheet>
  );
}
