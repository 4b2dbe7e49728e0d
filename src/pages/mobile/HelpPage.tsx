import { Page } from "framework7-react";
import { HelpContacts, HelpHeader, HelpQuestions } from "../../settings/help/HelpSections";

export default function HelpPage() {
  return (
    <Page name="help">
      <HelpHeader />
      <HelpQuestions />
      <HelpContacts />
    </Page>
  );
}
