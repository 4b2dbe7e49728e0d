import { Page } from "framework7-react";
import { OperatorConsole } from "../../settings/admin/OperatorConsole";

export default function AdminPage() {
  return (
    <Page name="admin">
      <OperatorConsole />
    </Page>
  );
}
