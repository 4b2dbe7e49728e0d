import { Page } from "framework7-react";
import { EmptyState } from "../../shell/controls/EmptyState";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";

/** The page of a list that is nowhere on this device. */
export function ListNotFound() {
  const { up } = useNavigation();
  return (
    <Page name="detail">
      <SubHeader title="Detail" onBack={up} />
      <EmptyState emoji="🧺" title="Seznam nenalezen" />
    </Page>
  );
}
