import { Page } from "framework7-react";
import { HistoryView } from "../../insights/HistoryView";
import { ListIcon } from "../../lists/parts/ListIcon";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { useIsDesktop } from "../../shell/useIsDesktop";

export default function HistoryPage() {
  const { up } = useNavigation();
  const isDesktop = useIsDesktop();
  return (
    <Page name="history">
      <SubHeader title="Historie" subtitle="Dokončené nákupy" onBack={isDesktop ? up : undefined} />
      <HistoryView Icon={ListIcon} />
    </Page>
  );
}
