import { Page } from "framework7-react";
import { HelpContacts, HelpHeader, HelpQuestions } from "../../settings/help/HelpSections";
import "../../settings/settings.css";

export default function HelpPage() {
  return (
    <Page name="help" className="desk-page">
      <HelpHeader />
      <div className="settings-columns">
        <div className="settings-columns-main">
          <HelpQuestions />
        </div>
        <div className="settings-columns-side help-side">
          <HelpContacts />
        </div>
      </div>
    </Page>
  );
}
