import { Page } from "framework7-react";
import { BudgetView } from "../../insights/BudgetView";

export default function BudgetPage() {
  return (
    <Page name="budget">
      <BudgetView />
    </Page>
  );
}
