/*
 * Opens the same edit route in two ways, on top of this menu or in its place, so that tests can
 * compare where going back leads. The other buttons go to the calendar and step back.
 */
import { useNavigation } from "../../../../src/shell/navigation/useNavigation";
import { RigButton } from "../../RigPage";
import { RigSheet } from "../../RigSheet";

export default function ListMenuPage({ id }: { id: string }) {
  const { navigate, replaceSheet, back } = useNavigation();
  return (
    <RigSheet title="Menu seznamu">
      <RigButton onPress={() => navigate("listEdit", { id })}>Upravit nad menu</RigButton>
      <RigButton onPress={() => replaceSheet("listEdit", { id })}>Upravit</RigButton>
      <RigButton onPress={() => navigate("cartCalendar", id)}>Plán seznamu</RigButton>
      <RigButton onPress={back}>Zavřít menu</RigButton>
    </RigSheet>
  );
}
