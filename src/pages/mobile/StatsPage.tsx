import { Page } from "framework7-react";
import { StatsView } from "../../insights/StatsView";

export default function StatsPage() {
  return (
    <Page name="stats">
      <StatsView />
    </Page>
  );
}
