import { Page } from "framework7-react";
import { ScannerChoices, ScannerIntro } from "../../voice/scan/Scanner";
import "./ScannerPage.css";

export default function ScannerPage() {
  return (
    <Page name="scanner">
      <div className="desk-col scanner-columns">
        <ScannerIntro />
        <section>
          <div className="section-title">
            <h2>Odkud načíst</h2>
          </div>
          <ScannerChoices />
        </section>
      </div>
    </Page>
  );
}
