/*
 * Starts the placing of a copied task by writing it straight into the app's store, and shows the
 * current value of the new task request atom, so a test can see when something outside the page
 * changes it.
 */
import { useAtomValue } from "jotai";
import { appStore } from "../../../../src/state/appState";
import {
  calendarPlacementAtom,
  newCalendarTaskRequestAtom,
} from "../../../../src/state/interfaceAtoms";
import { RigButton, RigPage } from "../../RigPage";

const task = {
  listId: "a",
  name: "Mléko",
  category: "mlecne",
  qty: "",
  notes: "",
  addr: null,
  lat: null,
  lng: null,
  color: null,
  time: "",
};

export default function CalendarPage() {
  return (
    <RigPage title="Kalendář">
      <RigButton onPress={() => appStore.set(calendarPlacementAtom, task)}>
        Kopírovat úkol
      </RigButton>
      <p role="status">Nové úkoly: {useAtomValue(newCalendarTaskRequestAtom)}</p>
    </RigPage>
  );
}
