import { f7 } from "framework7-react";
import { appStore } from "../../../../src/state/appState";
import { mandatoryUpdateAtom } from "../../../../src/state/interfaceAtoms";
import { RigButton, RigPage } from "../../RigPage";

/** What the phone's Back must not get past. */
export default function ScannerPage() {
  return (
    <RigPage title="Skener">
      <RigButton onPress={() => f7.dialog.preloader("Čtu účtenku")}>Práce</RigButton>
      <RigButton onPress={() => appStore.set(mandatoryUpdateAtom, true)}>Aktualizace</RigButton>
    </RigPage>
  );
}
