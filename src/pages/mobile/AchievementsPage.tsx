import { Page } from "framework7-react";
import { AchievementsView } from "../../insights/AchievementsView";

export default function AchievementsPage() {
  return (
    <Page name="achievements">
      <AchievementsView />
    </Page>
  );
}
