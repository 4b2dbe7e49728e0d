import { Page } from "framework7-react";
import { AddFamily, FamilyCards, FamilyWaiting } from "../../sharing/family/FamilyChooser";
import { FamilyDetail } from "../../sharing/family/FamilyDetail";
import { familyEmoji } from "../../sharing/family/familyTexts";
import { useFamilies } from "../../sharing/family/useFamilies";
import { EmptyState } from "../../shell/controls/EmptyState";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { useOverlayBackClose } from "../../shell/sheets/useOverlayBackClose";

export default function FamilyPage() {
  const { up } = useNavigation();
  const page = useFamilies();
  const { status, shown } = page;
  const deselect = () => page.select(null);
  useOverlayBackClose(deselect, { enabled: Boolean(shown), inPage: true });
  return (
    <Page name="family" pageContent={false}>
      <SubHeader title={shown?.name ?? "Rodiny"} onBack={shown ? deselect : up} />
      {/* Keyed, so that each view starts at its top. */}
      <div key={shown?.id ?? "all"} className="page-content">
        {status !== "loaded" ? (
          <FamilyWaiting status={status} />
        ) : shown ? (
          <FamilyDetail page={page} family={shown} />
        ) : (
          <>
            {page.families.length === 0 ? (
              <EmptyState
                emoji={familyEmoji}
                title="Zatím žádná rodina"
                hint={
                  page.mayAdd
                    ? "Založ ji tlačítkem dole, nebo se připoj kódem pozvánky."
                    : undefined
                }
              />
            ) : (
              <FamilyCards page={page} />
            )}
            <AddFamily page={page} />
          </>
        )}
      </div>
    </Page>
  );
}
