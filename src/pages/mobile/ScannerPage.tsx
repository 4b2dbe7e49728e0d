import { Page } from "framework7-react";
import { ScannerChoices, ScannerIntro } from "../../voice/scan/Scanner";

export default function ScannerPage() {
  return (
    <Page name="scanner">
      <ScannerIntro />
      <ScannerChoices />
    </Page>
  );
}
